import type { PaypalInstrument, PaypalSourceNetwork } from '../entities/banks';
import type { FundingOptionStatus } from '../entities/enumerations';
import type { Amount } from './amount';
import type { AccountNumber } from './payables';

/** The options for paying an amount to one person, by payment method. */
export type FundingOptions = {
  ideal: MethodFundingOptions;
  paypal: MethodFundingOptions;
  bancontact: MethodFundingOptions;
};

export type MethodFundingOptions = {
  status: FundingOptionStatus;
  /** A message for the user when the status is "error". */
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
  /** The amount before and after conversion; both have the same currency if there is none. */
  currency_conversion: { funds_in: Amount; funds_out: Amount };
  source: {
    instrument_type?: PaypalInstrument;
    network?: PaypalSourceNetwork;
    description?: string;
    last_4?: string;
    /** Both amounts are set when PayPal does the conversion. */
    currency_conversion: { funds_in?: Amount; funds_out?: Amount };
  };
  fee?: { amount: Amount };
  total_fee?: Amount;
  total_amount_paid?: Amount;
};
