import {
  type FinancialAccountPaymentMethod,
  type FinancialAccountState,
  type PayableState,
  type PaymentState,
  PaymentType,
} from '../entities/enumerations';
import {
  boolean,
  either,
  enumeration,
  flag,
  id,
  integer,
  label,
  maybe,
  nullable,
  number,
  optional,
  or,
  orAbsent,
  orNull,
  record,
  recordOrEmpty,
  type TypeOf,
  text,
  time,
} from '../shape';
import { amountShape, enteredRecord } from './amount';
import { imageContainerShape } from './images';
import { listPaymentContainerShape, settleSummaryContainerShape } from './listItems';
import { effectivePaymentRequestShape, effectivePaymentShape, partyFields } from './parties';
import { permissionFields, permissionsContainerShape, permissionsShape } from './permissions';

const partyShape = recordOrEmpty(partyFields);

const payableFields = {
  id,
  state: enumeration<PayableState>(),
  amount: amountShape,
  created_at: time,
  updated_at: time,
  modified_at: orAbsent(number),
};

export type CommitmentParty = TypeOf<typeof commitmentPartyShape>;
const commitmentPartyShape = record({
  ...partyFields,
  member_instance: record({ id, member_id: id, nickname: label }),
});

/** What one member owes another after a settlement. */
export type Commitment = CommitmentPayableItemContainer['commitment'];
export type CommitmentPayableItemContainer = TypeOf<typeof commitmentContainerShape>;
export const commitmentContainerShape = record({
  commitment: record({
    ...payableFields,
    payer: commitmentPartyShape,
    beneficiary: commitmentPartyShape,
    marked_as_paid_at: orNull(number),
    settle: maybe(settleSummaryContainerShape),
    effective_payment: effectivePaymentShape,
    effective_payment_request: effectivePaymentRequestShape,
  }),
  permissions: optional(permissionsShape),
});

/** One member asks another to pay a commitment or a money transfer. */
export type PaymentRequest = PaymentRequestPayableItemContainer['payment_request'];
export type PaymentRequestPayableItemContainer = TypeOf<typeof paymentRequestContainerShape>;
export const paymentRequestContainerShape = record({
  payment_request: enteredRecord({
    ...payableFields,
    payer: partyShape,
    payer_name: label,
    beneficiary: partyShape,
    beneficiary_name: label,
    source_amount: amountShape,
    description: label,
    list_id: label,
    list_name: label,
    /** The payment link, which anyone can use. */
    url: label,
    payable: recordOrEmpty({
      commitment: orAbsent(record({ id })),
      list_payment: orAbsent(record({ id })),
    }),
    marked_as_paid_at: orNull(number),
    declined_at: orNull(number),
    effective_payment: effectivePaymentShape,
  }),
  permissions: optional(permissionsShape),
});

/** A payment from one user to another outside any list. */
export type DirectPayable = DirectPayableItemContainer['direct_payable'];
export type DirectPayableItemContainer = TypeOf<typeof directPayableContainerShape>;
export const directPayableContainerShape = record({
  direct_payable: record({
    ...payableFields,
    payer: partyShape,
    payer_name: label,
    beneficiary: partyShape,
    beneficiary_name: label,
    description: label,
    effective_payment: effectivePaymentShape,
  }),
  permissions: optional(permissionsShape),
});

/** A request for money outside any list, to chosen people or to anyone with the link. */
export type SinglePaymentRequest = TypeOf<typeof singlePaymentRequestShape>;
const singlePaymentRequestShape = record({
  ...payableFields,
  /** `fractional` is null when the payers choose the amount. */
  amount: record({ fractional: nullable(integer), currency: id }),
  beneficiary: maybe(record(partyFields)),
  beneficiary_name: label,
  description: label,
  image: imageContainerShape,
  url: label,
  total_amount_paid: amountShape,
  total_payables: integer,
  total_payables_paid: integer,
  total_payables_declined: integer,
  one_on_one: flag,
  /** Divided over chosen people, each with a payable of their own. */
  splitted: boolean,
  open: boolean,
  variable_amount: flag,
  cancelled: flag,
  cancelled_at: orNull(number),
  expires_at: time,
});

const singleRequestPermissionsShape = optional(
  recordOrEmpty({ ...permissionFields, image: orAbsent(permissionsContainerShape) }),
);

export type SinglePaymentRequestPayableItemContainer = TypeOf<
  typeof singlePaymentRequestContainerShape
>;
export const singlePaymentRequestContainerShape = record({
  single_payment_request: singlePaymentRequestShape,
  permissions: singleRequestPermissionsShape,
});

/** One payer's part of a single payment request. */
export type SinglePayable = SinglePayableItemContainer['single_payable'];
export type SinglePayableItemContainer = TypeOf<typeof singlePayableContainerShape>;
export const singlePayableContainerShape = record({
  single_payable: record({
    ...payableFields,
    single_payment_request_id: id,
    single_payment_request: maybe(singlePaymentRequestShape),
    payer: maybe(record(partyFields)),
    payer_name: label,
    payer_message: orNull(text),
    splitted_user: maybe(record(partyFields)),
    splitted_user_nickname: orNull(text),
    declined: flag,
    declined_at: orNull(number),
    cancelled: flag,
    cancelled_at: orNull(number),
    expires_at: time,
    effective_payment: effectivePaymentShape,
  }),
  permissions: optional(
    recordOrEmpty({
      ...permissionFields,
      single_payment_request: orAbsent(record({ permissions: singleRequestPermissionsShape })),
    }),
  ),
});

/** Anything that one person owes another. */
export type PayableItemContainer = TypeOf<typeof payableContainerShape>;
export const payableContainerShape = either(
  commitmentContainerShape,
  paymentRequestContainerShape,
  directPayableContainerShape,
  singlePaymentRequestContainerShape,
  singlePayableContainerShape,
  listPaymentContainerShape,
);

/** The server returns only these parts of an account number. */
export type AccountNumber = TypeOf<typeof accountNumberShape>;
export const accountNumberShape = record({ prefix: label, last_4: label });

const paymentAccountShape = record({
  financial_account: record({
    user_id: label,
    account_holder: label,
    account_number: accountNumberShape,
  }),
});

export type Payment = PaymentItem['payment'];
export type PaymentItem = TypeOf<typeof paymentItemShape>;
export const paymentItemShape = record({
  payment: record({
    id,
    state: enumeration<PaymentState>(),
    payment_type: or(enumeration<PaymentType>(), PaymentType.Unknown),
    /** The reference number on the bank statement. */
    payment_token: label,
    /** The provider's payment page; set once the payment is captured. */
    payment_url: orAbsent(text),
    payer: maybe(record({ user: maybe(record({ id })), financial_account: maybe(record({ id })) })),
    payer_account_holder: orNull(text),
    payer_financial_account: maybe(paymentAccountShape),
    beneficiary_financial_account: maybe(paymentAccountShape),
    paid_at: orNull(number),
    updated_at: time,
    expected_payout_at: orNull(number),
    returned_to_payer_at: nullable(number),
  }),
});

/** One of the user's own accounts for receiving payments. */
export type FinancialAccount = FinancialAccountContainer['financial_account'];
export type FinancialAccountContainer = TypeOf<typeof financialAccountContainerShape>;
export const financialAccountContainerShape = record({
  financial_account: record({
    id,
    state: enumeration<FinancialAccountState>(),
    payment_method: enumeration<FinancialAccountPaymentMethod>(),
    bank: maybe(record({ bank: record({ id }) })),
    account_number: maybe(accountNumberShape),
    account_holder: orNull(text),
    business_account: flag,
    /** The URL for connecting a PayPal account. */
    oauth_url: maybe(text),
    /** The email address of the connected PayPal account. */
    external_account_id: maybe(text),
    created_at: time,
  }),
});

/** The small payment that verifies that the user owns a bank account. */
export type VerificationPaymentInfo = TypeOf<typeof verificationPaymentInfoShape>;
export const verificationPaymentInfoShape = record({ generic: record({ amount: amountShape }) });
