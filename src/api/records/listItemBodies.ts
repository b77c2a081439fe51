import type { PayableState } from '../entities/enumerations';
import type { Amount } from './amount';
import type { ListItemCategory, RecurringTaskAttributes, Share } from './listItems';

// What the app sends to create or change a transaction.

export type ExpenseRequestBody = { expense: ExpenseAttributes };
export type IncomeRequestBody = { income: IncomeAttributes };
export type ListPaymentRequestBody = { list_payment: ListPaymentAttributes };

export type ExpenseUpdateBody = { expense: WithShares<ExpenseAttributes> };
export type IncomeUpdateBody = { income: WithShares<IncomeAttributes> };
export type ListPaymentUpdateBody = { list_payment: Omit<ListPaymentAttributes, 'id'> };

type ItemAttributes = {
  /** Made by the app, so that an item created offline keeps its id. */
  id: string;
  category?: ListItemCategory | null;
  name: string;
  source_amount: Amount;
  amount: Amount;
  exchange_rate: number;
};

export type ExpenseAttributes = ItemAttributes & {
  payed_by_id: string;
  payed_on: string;
  shares_attributes: ShareAttributes[];
  recurring_task?: RecurringTaskAttributes;
};

export type IncomeAttributes = ItemAttributes & {
  received_by_id: string;
  received_on: string;
  shares_attributes: ShareAttributes[];
  recurring_task?: RecurringTaskAttributes;
};

export type ListPaymentAttributes = ItemAttributes & {
  /** "marked" for money given outside the app; absent when a payment follows. */
  state?: typeof PayableState.Marked;
  payer_id: string;
  beneficiary_id: string;
  payed_on: string;
};

export type ShareAttributes = Pick<Share, 'id' | 'member_id' | 'meta' | 'amount' | 'source_amount'>;

/** Changes carry the shares under the name under which the server answers them. */
type WithShares<Attributes> = Omit<Attributes, 'shares_attributes'> & { shares: ShareAttributes[] };
