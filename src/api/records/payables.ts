import type {
  FinancialAccountPaymentMethod,
  FinancialAccountState,
  PayableState,
  PaymentState,
  PaymentType,
} from '../entities/enumerations';
import type { Amount } from './amount';
import type { ImageContainer } from './images';
import type { ListPaymentListItemContainer, SettleSummaryContainer } from './listItems';
import type { MemberInstance } from './members';
import type { EffectivePayment, EffectivePaymentRequest, Party } from './parties';
import type { Permissions, PermissionsContainer } from './permissions';

/** Anything that one person owes another. */
export type PayableItemContainer =
  | CommitmentPayableItemContainer
  | PaymentRequestPayableItemContainer
  | DirectPayableItemContainer
  | SinglePaymentRequestPayableItemContainer
  | SinglePayableItemContainer
  | ListPaymentListItemContainer;

type PayableFields = {
  id: string;
  state: PayableState;
  amount: Amount;
  created_at: number;
  updated_at: number;
  modified_at?: number;
};

export type CommitmentPayableItemContainer = { commitment: Commitment; permissions?: Permissions };

/** What one member owes another after a settlement. */
export type Commitment = PayableFields & {
  payer: CommitmentParty;
  beneficiary: CommitmentParty;
  marked_as_paid_at: number | null;
  settle?: SettleSummaryContainer | null;
  effective_payment: EffectivePayment;
  effective_payment_request: EffectivePaymentRequest;
};

export type CommitmentParty = Party & {
  member_instance: Pick<MemberInstance, 'id' | 'member_id' | 'nickname'>;
};

export type PaymentRequestPayableItemContainer = {
  payment_request: PaymentRequest;
  permissions?: Permissions;
};

/** One member asks another to pay a commitment or a money transfer. */
export type PaymentRequest = PayableFields & {
  payer: Party;
  payer_name: string;
  beneficiary: Party;
  beneficiary_name: string;
  source_amount: Amount;
  description: string;
  list_id: string;
  list_name: string;
  /** The payment link, which anyone can use. */
  url: string;
  payable: { commitment?: { id: string }; list_payment?: { id: string } };
  marked_as_paid_at: number | null;
  declined_at: number | null;
  effective_payment: EffectivePayment;
};

export type DirectPayableItemContainer = {
  direct_payable: DirectPayable;
  permissions?: Permissions;
};

/** A payment from one user to another outside any list. */
export type DirectPayable = PayableFields & {
  payer: Party;
  payer_name: string;
  beneficiary: Party;
  beneficiary_name: string;
  description: string;
  effective_payment: EffectivePayment;
};

export type SinglePaymentRequestPayableItemContainer = {
  single_payment_request: SinglePaymentRequest;
  permissions?: Permissions & { image?: PermissionsContainer };
};

/** A request for money outside any list, to chosen people or to anyone with the link. */
export type SinglePaymentRequest = PayableFields & {
  beneficiary?: Party | null;
  beneficiary_name: string;
  description: string;
  image: ImageContainer;
  url: string;
  total_amount_paid: Amount;
  total_payables: number;
  total_payables_paid: number;
  total_payables_declined: number;
  one_on_one: boolean;
  /** Divided over chosen people, each with a payable of their own. */
  splitted: boolean;
  open: boolean;
  variable_amount: boolean;
  cancelled: boolean;
  cancelled_at: number | null;
  expires_at: number;
};

export type SinglePayableItemContainer = {
  single_payable: SinglePayable;
  permissions?: Permissions & {
    single_payment_request?: {
      permissions: SinglePaymentRequestPayableItemContainer['permissions'];
    };
  };
};

/** One payer's part of a single payment request. */
export type SinglePayable = PayableFields & {
  single_payment_request_id: string;
  single_payment_request?: SinglePaymentRequest | null;
  payer?: Party | null;
  payer_name: string;
  payer_message: string | null;
  splitted_user?: Party | null;
  splitted_user_nickname: string | null;
  declined: boolean;
  declined_at: number | null;
  cancelled: boolean;
  cancelled_at: number | null;
  expires_at: number;
  effective_payment: EffectivePayment;
};

export type PaymentItem = { payment: Payment };

export type Payment = {
  id: string;
  state: PaymentState;
  payment_type: PaymentType;
  /** The reference number on the bank statement. */
  payment_token: string;
  /** The provider's payment page; set once the payment is captured. */
  payment_url?: string;
  payer?: { user?: { id: string } | null; financial_account?: { id: string } | null } | null;
  payer_account_holder: string | null;
  payer_financial_account?: PaymentAccountContainer | null;
  beneficiary_financial_account?: PaymentAccountContainer | null;
  paid_at: number | null;
  updated_at: number;
  expected_payout_at: number | null;
  returned_to_payer_at: number | null;
};

type PaymentAccountContainer = {
  financial_account: { user_id: string; account_holder: string; account_number: AccountNumber };
};

/** The server returns only these parts of an account number. */
export type AccountNumber = { prefix: string; last_4: string };

export type FinancialAccountContainer = { financial_account: FinancialAccount };

/** One of the user's own accounts for receiving payments. */
export type FinancialAccount = {
  id: string;
  state: FinancialAccountState;
  payment_method: FinancialAccountPaymentMethod;
  bank?: { bank: { id: string } } | null;
  account_number?: AccountNumber | null;
  account_holder: string | null;
  business_account: boolean;
  /** The URL for connecting a PayPal account. */
  oauth_url?: string | null;
  /** The email address of the connected PayPal account. */
  external_account_id?: string | null;
  created_at: number;
};

/** The small payment that verifies that the user owns a bank account. */
export type VerificationPaymentInfo = { generic: { amount: Amount } };
