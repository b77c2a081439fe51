import type { PaypalInstrument, PaypalSourceNetwork } from '../entities/banks';
import type { FundingOptionStatus } from '../entities/enumerations';
import type { Amount } from './amount';
import type { AccountNumber } from './payables';

/** The ways to pay one person one amount, by payment method. */
export type FundingOptions = {
  ideal: MethodFundingOptions;
  paypal: MethodFundingOptions;
  bancontact: MethodFundingOptions;
};

export type MethodFundingOptions = {
  status: FundingOptionStatus;
  /** Ready to show, for the status "error". */
  status_message: string | null;
  beneficiary_account: BeneficiaryAccount | null;
  available_options: FundingOptionContainer[];
};

export type BeneficiaryAccount = {
  bank: { id: string };
  account_holder: string;
  account_number: AccountNumber;
};

export type FundingOptionContainer = { funding_option: FundingOption };

export type FundingOption = {
  id: string;
  /** The amount before and after its conversion; in one currency when nothing is converted. */
  currency_conversion: { funds_in: Amount; funds_out: Amount };
  source: {
    instrument_type?: PaypalInstrument;
    network?: PaypalSourceNetwork;
    description?: string;
    last_4?: string;
    /** Complete when PayPal converts the money itself. */
    currency_conversion: { funds_in?: Amount; funds_out?: Amount };
  };
  fee?: { amount: Amount };
  total_fee?: Amount;
  total_amount_paid?: Amount;
};
