import type { Amount } from './amount';
import type { SettleSummary } from './listItems';
import type { ListMember, MemberAccount, SettledMemberInstanceContainer } from './members';
import type { CommitmentPayableItemContainer } from './payables';

/** The signed-in user's balance in one list. */
export type MyBalance = {
  balance: { list: { id: string }; amount: Amount };
};

/** The balances of all members of one list. */
export type ListBalance = {
  list_id: string;
  total: Amount;
  member_totals: MemberTotal[];
};

export type MemberTotal = {
  member_total: {
    member: Pick<ListMember, 'id' | 'list_id' | 'nickname' | 'full_name' | 'avatar'> & {
      user?: MemberAccount | null;
    };
    /** Positive when the member gets money back, negative when they owe. */
    balance_total: Amount;
    expense_total: Amount;
    cost_total: Amount;
    income_received_total: Amount;
    income_shared_total: Amount;
    payments_paid_total: Amount;
    payments_received_total: Amount;
  };
};

export type ListSettlement = {
  settle: SettleSummary & {
    /** "committed" once the server has finished the settlement. */
    state: string;
    currency: string;
    commitments: CommitmentPayableItemContainer[];
    member_instances: SettledMemberInstanceContainer[];
    reports: { pdf: { en: string; nl: string } };
    updated_at: number;
  };
};

/** The payments that members would owe if the list were settled now. */
export type ListSettlementPreview = {
  list_id: string;
  list_commitments: ListCommitment[];
  created_at: number;
  updated_at: number;
};

export type ListCommitment = {
  list_commitment: { payer_id: string; beneficiary_id: string; amount: Amount };
};
