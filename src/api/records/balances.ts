import {
  allOf,
  id,
  label,
  maybe,
  readableOf,
  record,
  recordOrEmpty,
  type Shape,
  type TypeOf,
  time,
  Unreadable,
  withDefault,
} from '../shape';
import { amountShape } from './amount';
import { avatarShape } from './images';
import { settleSummaryFields } from './listItems';
import { memberAccountShape, settledMemberInstanceContainerShape } from './members';
import { commitmentContainerShape } from './payables';

/** The signed-in user's balance in one list. */
export type MyBalance = TypeOf<typeof myBalanceShape>;
const myBalanceShape = record({
  balance: record({ list: record({ id }), amount: amountShape }),
});

const readableBalancesShape = record({ data: readableOf(myBalanceShape) });

/** Only if none was left out does a list without a balance have a balance of zero. */
export type MyBalances = { data: MyBalance[]; isComplete: boolean };
export const myBalancesShape: Shape<MyBalances> = (value) => {
  const answer = readableBalancesShape(value);
  if (answer instanceof Unreadable) return answer;
  return { ...answer, isComplete: answer.data.length === (value as typeof answer).data.length };
};

export type MemberTotal = TypeOf<typeof memberTotalShape>;
const memberTotalShape = record({
  member_total: record({
    member: record({
      id,
      list_id: label,
      nickname: label,
      full_name: label,
      avatar: avatarShape,
      user: maybe(memberAccountShape),
    }),
    /** Positive when the member gets money back, negative when they owe. */
    balance_total: amountShape,
    expense_total: amountShape,
    cost_total: amountShape,
    income_received_total: amountShape,
    income_shared_total: amountShape,
    payments_paid_total: amountShape,
    payments_received_total: amountShape,
  }),
});

/** The balances of all members of one list. */
export type ListBalance = TypeOf<typeof listBalanceShape>;
export const listBalanceShape = record({
  list_id: id,
  total: amountShape,
  member_totals: allOf(memberTotalShape),
});

export type ListSettlement = TypeOf<typeof listSettlementShape>;
export const listSettlementShape = record({
  settle: record({
    ...settleSummaryFields,
    list_id: id,
    /** "committed" once the server has finished the settlement. */
    state: label,
    currency: id,
    created_by: maybe(record({ member_instance: record({ nickname: label }) })),
    commitments: withDefault(allOf(commitmentContainerShape), []),
    member_instances: withDefault(allOf(settledMemberInstanceContainerShape), []),
    reports: recordOrEmpty({ pdf: recordOrEmpty({ en: label, nl: label }) }),
    updated_at: time,
  }),
});

export type ListCommitment = TypeOf<typeof listCommitmentShape>;
const listCommitmentShape = record({
  list_commitment: record({ payer_id: id, beneficiary_id: id, amount: amountShape }),
});

/** The payments that members would owe if the list were settled now. */
export type ListSettlementPreview = TypeOf<typeof listSettlementPreviewShape>;
export const listSettlementPreviewShape = record({
  list_id: id,
  list_commitments: allOf(listCommitmentShape),
  created_at: time,
  updated_at: time,
});
