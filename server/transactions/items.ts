import type {
  Expense,
  Income,
  ListItem,
  ListItemContainer,
  ListPayment,
} from '@/api/records/listItems';
import { settleSummary } from '../settlement/settleSummary';
import type { Database } from '../store/database';
import { recurringTaskView } from './recurringTasks';

export const isExpense = (item: ListItem): item is Expense => 'payed_by_id' in item;
export const isIncome = (item: ListItem): item is Income => 'received_by_id' in item;

export const dayOf = (item: ListItem) => (isIncome(item) ? item.received_on : item.payed_on);

/** The member who paid or, for an income, who received it. */
export const payerOf = (item: ListItem) => {
  if (isExpense(item)) return item.payed_by_id;
  return isIncome(item) ? item.received_by_id : item.payer_id;
};

export const peopleIn = (item: ListItem) => [
  payerOf(item),
  ...('shares' in item ? item.shares.map(({ share }) => share.member_id) : [item.beneficiary_id]),
];

export function itemsWhere(database: Database, test: (item: ListItem) => boolean): ListItem[] {
  const { expenses, incomes, listPayments } = database;
  return [...expenses.where(test), ...incomes.where(test), ...listPayments.where(test)];
}

/** Serialises an item, adding its permissions and the current data of related records. */
export const itemView =
  (database: Database) =>
  (item: ListItem): ListItemContainer => {
    const canChange = isChangeable(database, item);
    const permissions = { read: true, update: canChange, delete: canChange };
    if (isExpense(item)) return { expense: sharedItemView(database, item), permissions };
    if (isIncome(item)) return { income: sharedItemView(database, item), permissions };
    return { list_payment: listPaymentView(database, item), permissions };
  };

const related = (database: Database, { list_id, settle_id }: ListItem) => ({
  list_name: database.lists.get(list_id).name,
  settle: settle_id ? settleSummary(database, settle_id) : null,
});

const sharedItemView = <Item extends Expense | Income>(database: Database, item: Item) => ({
  ...item,
  ...related(database, item),
  recurring_task: recurringTaskView(item.recurring_task),
});

export function listPaymentView(database: Database, item: ListPayment): ListPayment {
  const payer = participant(database, item.payer_id);
  const beneficiary = participant(database, item.beneficiary_id);
  return {
    ...item,
    ...related(database, item),
    payer,
    payer_name: payer.member.nickname,
    beneficiary,
    beneficiary_name: beneficiary.member.nickname,
  };
}

function participant(database: Database, memberId: string): NonNullable<ListPayment['payer']> {
  const { id, nickname, avatar, user_id } = database.members.get(memberId);
  const user = database.users.find(user_id ?? '') ?? null;
  return {
    member: { id, nickname, avatar: user?.avatar ?? avatar },
    user: user && { id: user.id },
    public_profile: user && { id: user.id },
  };
}

const hasMovedMoney = (item: ListItem) =>
  'state' in item && (item.state === 'processing' || item.state === 'paid');

/** Items that involve a removed member are locked, so that the member's balance stays zero. */
export const isChangeable = (database: Database, item: ListItem) =>
  item.status === 'active' &&
  !item.settle_id &&
  !hasMovedMoney(item) &&
  peopleIn(item).every((id) => !database.members.find(id)?.deleted_at);
