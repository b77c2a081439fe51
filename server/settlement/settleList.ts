import { randomUUID } from 'node:crypto';
import { format } from 'date-fns/format';
import type { Expense, Income, ListItem, ListPayment } from '@/api/records/listItems';
import type { MemberInstance, SettledMemberInstanceContainer } from '@/api/records/members';
import type { CommitmentParty } from '@/api/records/payables';
import { countNewPayable } from '../payables/counter';
import { endTransfer } from '../payables/paymentRequests';
import type { Database } from '../store/database';
import type { Settle } from '../store/rows';
import type { Table } from '../store/table';
import { now } from '../store/time';
import { itemsWhere, peopleIn } from '../transactions/items';
import { settleSummary } from './settleSummary';
import { commitmentsOf, isCounted, isOpen, totalsOf, ZERO } from './totals';

/**
 * Turns the open balances into commitments and assigns the open items to the settlement. A transfer
 * whose payment is under way stays open, and counts once it is paid.
 */
export function settleList(
  database: Database,
  listId: string,
  { settlerId, time = now() }: { settlerId?: string; time?: number } = {},
): Settle {
  const { currency } = database.lists.get(listId);
  endUnpaidTransfers(database, listId, time);
  const instances = settledMembers(database, listId, currency);
  const date = format(time * 1000, 'yyyy-MM-dd');
  const sameDay = database.settles.where(
    (settle) => settle.list_id === listId && settle.unique_name_attributes.date === date,
  );
  const settle = database.settles.put({
    id: randomUUID(),
    list_id: listId,
    currency,
    created_by: instances.get(settlerId ?? ''),
    unique_name_attributes: { date, daily_number: sameDay.length + 1 },
    member_instances: [...instances.values()],
    report_token: randomUUID(),
    created_at: time,
    updated_at: time,
  });

  const party = (memberId: string) => {
    const { id, member_id, nickname, user } = instanceOf(instances, memberId);
    return {
      member_instance: { id, member_id, nickname },
      user: user?.user ?? null,
      public_profile: user?.public_profile ?? null,
    };
  };
  for (const { list_commitment } of commitmentsOf(database, listId)) {
    const { payer, beneficiary } = database.commitments.put({
      id: randomUUID(),
      state: 'unpaid',
      amount: list_commitment.amount,
      payer: party(list_commitment.payer_id),
      beneficiary: party(list_commitment.beneficiary_id),
      marked_as_paid_at: null,
      settle: settleSummary(database, settle.id),
      effective_payment: { payment: null },
      effective_payment_request: { payment_request: null },
      created_at: time,
      updated_at: time,
    });
    countNewPayable(database, payer, beneficiary);
  }
  fileItems(database, listId, settle.id, instances);
  return settle;
}

/** The commitments ask for the same money. */
function endUnpaidTransfers(database: Database, listId: string, time: number) {
  const isUnpaid = (transfer: ListPayment) =>
    isOpen(listId)(transfer) && transfer.state === 'unpaid';
  for (const transfer of database.listPayments.where(isUnpaid)) {
    endTransfer(database, transfer, time);
  }
}

type Instances = Map<string, SettledMemberInstanceContainer>;

const instanceOf = (instances: Instances, memberId: string): MemberInstance => {
  const instance = instances.get(memberId);
  if (!instance) throw new Error(`Member ${memberId} is not part of the settlement.`);
  return instance.member_instance;
};

function settledMembers(database: Database, listId: string, currency: string): Instances {
  const totals = totalsOf(database, listId);
  const amount = (fractional: number) => ({ fractional, currency });
  // A removed member can still be part of an open item.
  const inItems = new Set(itemsWhere(database, isCounted(listId)).flatMap(peopleIn));
  const involved = database.members.where(
    ({ id, list_id, deleted_at }) => list_id === listId && (!deleted_at || inItems.has(id)),
  );
  return new Map(
    involved.map(({ id, nickname, avatar, user_id }) => {
      const total = totals.get(id) ?? ZERO;
      const user = database.users.find(user_id ?? '');
      const member_instance = {
        id: randomUUID(),
        member_id: id,
        nickname,
        avatar: user?.avatar ?? avatar,
        user: user && { user: { id: user.id }, public_profile: { id: user.id } },
        expenses_total: amount(total.expense),
        costs_total: amount(total.cost),
        incomes_received_total: amount(total.income_received),
        incomes_shared_total: amount(total.income_shared),
      };
      return [id, { member_instance }];
    }),
  );
}

/** Who joins in the place of a guest takes over what earlier settlements ask of that guest. */
export function joinSettlements(database: Database, memberId: string, user: { id: string }) {
  const account = { user, public_profile: user };
  const joined = (party: CommitmentParty) =>
    party.user || party.member_instance.member_id !== memberId ? party : { ...party, ...account };
  for (const { id, payer, beneficiary } of database.commitments.where()) {
    database.commitments.change(id, { payer: joined(payer), beneficiary: joined(beneficiary) });
  }
  for (const { id, member_instances } of database.settles.where()) {
    database.settles.change(id, {
      member_instances: member_instances.map(({ member_instance: instance }) => {
        const isGuest = !instance.user && instance.member_id === memberId;
        return { member_instance: isGuest ? { ...instance, user: account } : instance };
      }),
    });
  }
}

function fileItems(database: Database, listId: string, settle_id: string, instances: Instances) {
  const idOf = (memberId: string) => instanceOf(instances, memberId).id;
  const file = <T extends ListItem>(table: Table<T>, people: (item: T) => Partial<T>) => {
    for (const item of table.where(isCounted(listId))) {
      table.put({ ...item, settle_id, ...people(item) });
    }
  };
  const sharesOf = ({ shares }: Expense | Income) =>
    shares.map(({ share }) => {
      const member_instance = instanceOf(instances, share.member_id);
      return { share: { ...share, member_instance_id: member_instance.id, member_instance } };
    });

  file(database.expenses, (expense) => ({
    payed_by_member_instance_id: idOf(expense.payed_by_id),
    shares: sharesOf(expense),
  }));
  file(database.incomes, (income) => ({
    received_by_member_instance_id: idOf(income.received_by_id),
    shares: sharesOf(income),
  }));
  file(database.listPayments, ({ payer_id, beneficiary_id }) => ({
    payer_member_instance_id: idOf(payer_id),
    beneficiary_member_instance_id: idOf(beneficiary_id),
  }));
}
