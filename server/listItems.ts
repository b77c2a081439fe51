/*
 * Reads, checks and stores the three kinds of list items: expenses, incomes and payments between
 * members. They live in separate tables but share their rules, so the helpers take the table as an
 * argument. Reading goes from `itemsWhere` through sorting and paging to `itemView`, which adds
 * details from other records. Writing goes through `addItem` or `storeItem`, and
 * `requireChangeable` guards edits and deletion with the same test that decides the permissions
 * shown to the client.
 */
import { type Context, Hono } from 'hono';
import { z } from 'zod';
import type {
  Expense,
  Income,
  ListItem,
  ListItemContainer,
  ListPayment,
} from '@/api/records/listItems';
import type { User } from '@/api/records/users';
import { membersOf, requireMember } from './access';
import { forgetActivities, touch } from './activities';
import { now, type SignedIn } from './context';
import type { Database } from './database';
import { filter, page } from './paging';
import { forbid, refuse } from './refusal';
import { settleSummary } from './settles';
import type { Table } from './table';

/**
 * The kind follows from which key is present, whatever its value. An item that carried the key of
 * another kind, even as undefined, would be taken for that kind.
 */
export const isExpense = (item: ListItem): item is Expense => 'payed_by_id' in item;
export const isIncome = (item: ListItem): item is Income => 'received_by_id' in item;

export const dayOf = (item: ListItem) => (isIncome(item) ? item.received_on : item.payed_on);

/** Who paid, or received an income. */
export const payerOf = (item: ListItem) => {
  if (isExpense(item)) return item.payed_by_id;
  return isIncome(item) ? item.received_by_id : item.payer_id;
};

/**
 * Somebody who pays and also has a share appears twice, so don't use this to count people.
 */
export const peopleIn = (item: ListItem) => [
  payerOf(item),
  ...('shares' in item ? item.shares.map(({ share }) => share.member_id) : [item.beneficiary_id]),
];

/**
 * The result is a new array, which `sorted` relies on because it sorts in place.
 */
export function itemsWhere(database: Database, test: (item: ListItem) => boolean): ListItem[] {
  const { expenses, incomes, listPayments } = database;
  return [...expenses.where(test), ...incomes.where(test), ...listPayments.where(test)];
}

/** Makes containers of items; what other records decide is laid over what the item says itself. */
export const itemView =
  (database: Database) =>
  (item: ListItem): ListItemContainer => {
    // Editing and deleting depend on the same condition, so the two permissions can't differ.
    const canChange = isChangeable(database, item);
    const permissions = { read: true, update: canChange, delete: canChange };
    const shown = {
      list_name: database.lists.get(item.list_id).name,
      settle: item.settle_id ? settleSummary(database, item.settle_id) : null,
    };
    if (isExpense(item)) return { expense: { ...item, ...shown }, permissions };
    if (isIncome(item)) return { income: { ...item, ...shown }, permissions };

    const payer = participant(database, item.payer_id);
    const beneficiary = participant(database, item.beneficiary_id);
    return {
      list_payment: {
        ...item,
        ...shown,
        payer,
        payer_name: payer.member.nickname,
        beneficiary,
        beneficiary_name: beneficiary.member.nickname,
      },
      permissions,
    };
  };

/**
 * Not every member has an account. Without one, `user` and `public_profile` are null and the
 * member's own avatar is used; with one, the user's avatar goes first.
 */
function participant(database: Database, memberId: string): NonNullable<ListPayment['payer']> {
  const { id, nickname, avatar, user_id } = database.members.get(memberId);
  const user = user_id ? database.users.get(user_id) : null;
  return {
    member: { id, nickname, avatar: user?.avatar ?? avatar },
    user: user && { id: user.id },
    public_profile: user && { id: user.id },
  };
}

/** Items with somebody who was removed from the list are locked, or that balance would change. */
const isChangeable = (database: Database, item: ListItem) =>
  item.status === 'active' &&
  !item.settle_id &&
  peopleIn(item).every((id) => !database.members.get(id).deleted_at);

/**
 * The item has to be looked up before the membership can be checked, since only the item tells
 * which list it is on.
 */
function requireItem<T extends ListItem>(
  database: Database,
  user: User,
  table: Table<T>,
  id: string,
) {
  const item = table.get(id);
  requireMember(database, user, item.list_id);
  return item;
}

/**
 * Membership is checked before the lock, so the message about the lock is meant for people on the
 * list.
 */
export function requireChangeable<T extends ListItem>(
  database: Database,
  user: User,
  table: Table<T>,
  id: string,
) {
  const item = requireItem(database, user, table, id);
  if (!isChangeable(database, item)) forbid('This transaction can no longer be changed.');
  return item;
}

/**
 * Zero passes here and is refused in `storeItem`, which can name the field `amount` in its error.
 */
const amount = z.object({
  fractional: z.int('Please enter an amount.'),
  currency: z.string().length(3),
});

/** The fields that the app sends for every kind of item. */
export const itemFields = z.object({
  id: z.string().min(1).max(64),
  category: z.object({ id: z.int(), category_source: z.string().nullable() }).nullish(),
  name: z.string().max(255, 'The description should not have more than 255 characters.'),
  source_amount: amount,
  amount,
  exchange_rate: z.number().positive().transform(String),
});
export const day = z.iso.date('This is not a date.');

/**
 * The id may come from the client. It must be new in all three tables, not just in `table`,
 * because activities refer to an item by its id alone.
 */
export function addItem<T extends ListItem>(database: Database, table: Table<T>, item: T) {
  const { expenses, incomes, listPayments } = database;
  if ([expenses, incomes, listPayments].some((kind) => kind.find(item.id))) {
    refuse('id', 'This transaction exists already.');
  }
  return storeItem(database, table, item);
}

/**
 * Used for new and edited items alike. All checks come before `touch` and `put`, so a refused item
 * changes neither the list nor the table.
 */
export function storeItem<T extends ListItem>(database: Database, table: Table<T>, item: T) {
  const { amount, source_amount, list_id } = item;
  const { currency } = database.lists.get(list_id);
  if (!amount.fractional) refuse('amount', 'Please enter an amount.');
  if (amount.currency !== currency) refuse('amount', `This list is kept in ${currency}.`);
  // On a list in EUR, 1250 entered in EUR must also be stored as 1250. If it was entered in GBP,
  // the two amounts may differ, as they are in different currencies.
  if (source_amount.currency === currency && source_amount.fractional !== amount.fractional) {
    refuse('amount', 'The amount differs from the one that was entered.');
  }
  // A set, because each payer, receiver and sharer is looked up in it.
  const members = new Set(membersOf(database, list_id).map(({ id }) => id));
  if (!peopleIn(item).every((id) => members.has(id))) {
    refuse('base', 'Somebody in this transaction is not on the list.');
  }
  touch(database, list_id);
  return table.put(item);
}

/**
 * The keys are the names allowed inside `sort[…]`. A key must give the same type for every item,
 * or `<` would compare text with numbers. Days compare as text, which is also date order for the
 * YYYY-MM-DD form. Items without a settle count as 0 and so come first in ascending order.
 */
const SORT_VALUES: Record<string, (database: Database, item: ListItem) => string | number> = {
  payed_on: (_, item) => dayOf(item),
  created_at: (_, item) => item.created_at,
  amount: (_, item) => item.amount.fractional,
  'settle.created_at': (database, { settle_id }) =>
    settle_id ? database.settles.get(settle_id).created_at : 0,
};

/** Sorts as the query says: sort[payed_on]=desc&sort[created_at]=desc. */
function sorted(database: Database, c: Context, items: ListItem[]) {
  // The order of the parameters is their priority: with the example above, `created_at` only
  // decides between items of the same day. Parameters that aren't in `SORT_VALUES`, such as
  // `page`, are skipped, and any order but `desc` means ascending.
  const sorters = Object.entries(c.req.query()).flatMap(([name, order]) => {
    const value = SORT_VALUES[name.replace(/^sort\[(.+)\]$/, '$1')];
    return value ? [{ value, sign: order === 'desc' ? -1 : 1 }] : [];
  });
  return items.sort((a, b) => {
    for (const { value, sign } of sorters) {
      const [first, second] = [value(database, a), value(database, b)];
      // For `desc` the sign is -1, so a smaller first value returns 1 and moves behind the larger
      // one.
      if (first !== second) return first < second ? -sign : sign;
    }
    // A tie keeps the order of `itemsWhere`: expenses, incomes, then payments.
    return 0;
  });
}

export const listItemRoutes = (database: Database) => {
  const view = itemView(database);
  const routes = new Hono<SignedIn>()
    .get('/lists/:id/list_items', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      // Anything but `true`, including no filter at all, asks for the items that are not settled
      // yet.
      const settled = filter(c, 'settled') === 'true';
      const items = itemsWhere(
        database,
        (item) => item.list_id === list_id && !!item.settle_id === settled,
      );
      // Sorting has to cover all items before `page` cuts out its slice, or each page would only
      // be sorted within itself.
      return c.json(page(c, sorted(database, c, items), 15, view));
    })
    .get('/settles/:id/list_items', (c) => {
      // The URL names no list, so the settle supplies the one whose membership is required.
      const { id, list_id } = database.settles.get(c.req.param('id'));
      requireMember(database, c.var.user, list_id);
      const items = itemsWhere(database, (item) => item.settle_id === id);
      return c.json(page(c, sorted(database, c, items), 30, view));
    });

  // Renamed because the keys below become the URL paths, as in `/list_payments/:id`.
  const { expenses, incomes, listPayments: list_payments } = database;
  for (const [path, table] of Object.entries({ expenses, incomes, list_payments })) {
    routes
      .get(`/${path}/:id`, (c) =>
        c.json(view(requireItem<ListItem>(database, c.var.user, table, c.req.param('id')))),
      )
      .delete(`/${path}/:id`, (c) => {
        // Checked before anything is written, so a locked item keeps its activities.
        const { id, list_id } = requireChangeable<ListItem>(
          database,
          c.var.user,
          table,
          c.req.param('id'),
        );
        forgetActivities(database, id);
        touch(database, list_id);
        // The record stays in its table with another status. `isChangeable` requires `active`, so
        // the answer shows the item as no longer editable or deletable.
        return c.json(view(table.change(id, { status: 'deleted', updated_at: now() })));
      });
  }
  return routes;
};
