import { BankId, PaypalInstrument, PaypalSourceNetwork } from '@/api/entities/banks';
import type { IconName } from '../Icon';

/** We may not ship third-party logos, so each brand is shown as initials on its own colour. */
export type PaymentLogo = { initials: string; hue: number } | { icon: IconName };

const ING = { initials: 'ING', hue: 52 };

const BANK_LOGO: Record<BankId, PaymentLogo> = {
  [BankId.GENERIC]: { icon: 'bank' },
  [BankId.ABN]: { initials: 'ABN', hue: 0 },
  [BankId.ASN]: { initials: 'ASN', hue: 138 },
  [BankId.BUNQ]: { initials: 'BU', hue: 275 },
  [BankId.ING]: ING,
  [BankId.KNAB]: { initials: 'KN', hue: 190 },
  [BankId.RABO]: { initials: 'RA', hue: 328 },
  [BankId.REGIO]: { initials: 'RB', hue: 105 },
  [BankId.SNS]: { initials: 'SNS', hue: 242 },
  [BankId.TRIO]: { initials: 'TB', hue: 20 },
  [BankId.LANS]: { initials: 'VL', hue: 158 },
  [BankId.REVOLUT]: { initials: 'RE', hue: 295 },
  [BankId.N26]: { initials: 'N26', hue: 72 },
  [BankId.YOURSAFE]: { initials: 'YS', hue: 210 },
  [BankId.BANCONTACT_ING]: ING,
  [BankId.BANCONTACT_AXA_BANK]: { initials: 'AXA', hue: 348 },
  [BankId.BANCONTACT_ARGENTA]: { initials: 'AR', hue: 125 },
  [BankId.BANCONTACT_BNP_PARIBAS_FORTIS]: { initials: 'BNP', hue: 262 },
  [BankId.BANCONTACT_BANQUE_VAN_BREDA]: { initials: 'BVB', hue: 40 },
  [BankId.BANCONTACT_BELFIUS]: { initials: 'BF', hue: 178 },
  [BankId.BANCONTACT_BEOBANK]: { initials: 'BB', hue: 315 },
  [BankId.BANCONTACT_BPOST_BANK]: { initials: 'BP', hue: 92 },
  [BankId.BANCONTACT_CBC]: { initials: 'CBC', hue: 230 },
  [BankId.BANCONTACT_CPH]: { initials: 'CPH', hue: 8 },
  [BankId.BANCONTACT_CRELAN]: { initials: 'CR', hue: 145 },
  [BankId.BANCONTACT_KBC_BANK]: { initials: 'KBC', hue: 282 },
  [BankId.BANCONTACT_KEYTRADE_BANK]: { initials: 'KT', hue: 60 },
  [BankId.BANCONTACT_DEUTSCHE_BANK]: { initials: 'DB', hue: 198 },
  [BankId.BANCONTACT_NAGELMACKERS]: { initials: 'NM', hue: 335 },
  [BankId.BANCONTACT_VDK_BANK]: { initials: 'VDK', hue: 112 },
};

export const getBankIconById = (id?: string) =>
  BANK_LOGO[Object.values(BankId).find((known) => known === id) ?? BankId.GENERIC];

export const IDEAL_LOGO: PaymentLogo = { initials: 'iD', hue: 330 };
export const BANCONTACT_LOGO: PaymentLogo = { initials: 'BC', hue: 45 };
export const PAYPAL_LOGO: PaymentLogo = { initials: 'PP', hue: 215 };

/** The logo of a PayPal funding source. PayPal credit has none. */
export function fundingToAsset(
  instrument?: PaypalInstrument,
  network?: PaypalSourceNetwork,
): PaymentLogo | undefined {
  switch (instrument) {
    case PaypalInstrument.PAYMENT_CARD:
      return sourceNetworkToAsset(network);
    case PaypalInstrument.HOLDING:
      return PAYPAL_LOGO;
    case PaypalInstrument.BANK_ACCOUNT:
    case PaypalInstrument.BANK:
      return BANK_LOGO[BankId.GENERIC];
    default:
      return undefined;
  }
}

function sourceNetworkToAsset(network?: PaypalSourceNetwork): PaymentLogo {
  switch (network) {
    case PaypalSourceNetwork.MASTER_CARD:
      return { initials: 'MC', hue: 20 };
    case PaypalSourceNetwork.VISA:
    case PaypalSourceNetwork.VISA_ELECTRON:
      return { initials: 'VI', hue: 230 };
    case PaypalSourceNetwork.AMEX:
      return { initials: 'AE', hue: 190 };
    default:
      return { icon: 'bankCard' };
  }
}
