import type { PaypalInstrument, PaypalSourceNetwork } from '../entities/banks';
import { FundingOptionStatus } from '../entities/enumerations';
import {
  enumeration,
  id,
  label,
  optional,
  or,
  orAbsent,
  orNull,
  readableOf,
  record,
  recordOrEmpty,
  type TypeOf,
  text,
} from '../shape';
import { amountShape } from './amount';
import { accountNumberShape } from './payables';

export type FundingOption = TypeOf<typeof fundingOptionShape>;
const fundingOptionShape = record({
  id,
  /** The amount before and after conversion; both have the same currency if there is none. */
  currency_conversion: record({ funds_in: amountShape, funds_out: amountShape }),
  source: recordOrEmpty({
    instrument_type: orAbsent(enumeration<PaypalInstrument>()),
    network: orAbsent(enumeration<PaypalSourceNetwork>()),
    description: orAbsent(text),
    last_4: orAbsent(text),
    /** Both amounts are set when PayPal does the conversion. */
    currency_conversion: recordOrEmpty({
      funds_in: optional(amountShape),
      funds_out: optional(amountShape),
    }),
  }),
  fee: optional(record({ amount: amountShape })),
  total_fee: optional(amountShape),
  total_amount_paid: optional(amountShape),
});

export type FundingOptionContainer = TypeOf<typeof fundingOptionContainerShape>;
const fundingOptionContainerShape = record({ funding_option: fundingOptionShape });

export type BeneficiaryAccount = TypeOf<typeof beneficiaryAccountShape>;
const beneficiaryAccountShape = record({
  bank: recordOrEmpty({ id: label }),
  account_holder: label,
  account_number: accountNumberShape,
});

export type MethodFundingOptions = TypeOf<typeof methodFundingOptionsShape>;
const methodFundingOptionsShape = recordOrEmpty({
  status: or(enumeration<FundingOptionStatus>(), FundingOptionStatus.Error),
  /** A message for the user when the status is "error". */
  status_message: orNull(text),
  beneficiary_account: orNull(beneficiaryAccountShape),
  available_options: or(readableOf(fundingOptionContainerShape), [] as FundingOptionContainer[]),
});

/** The options for paying an amount to one person, by payment method. */
export type FundingOptions = TypeOf<typeof fundingOptionsShape>;
export const fundingOptionsShape = record({
  ideal: methodFundingOptionsShape,
  paypal: methodFundingOptionsShape,
  bancontact: methodFundingOptionsShape,
});
