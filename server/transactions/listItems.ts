import { orderBy } from 'es-toolkit/array';
import { type Context, Hono } from 'hono';
import type { ListItem } from '@/api/records/listItems';
import type { SignedIn } from '../http/context';
import { filter, page } from '../http/paging';
import { requireMember } from '../lists/access';
import { forgetActivities, touch } from '../lists/activities';
import { takesPart } from '../payables/parties';
import type { Database } from '../store/database';
import { now } from '../store/time';
import { requireChangeable } from './itemChanges';
import { dayOf, itemsWhere, itemView } from './items';

const SORT_VALUES: Record<string, (database: Database, item: ListItem) => string | number> = {
  payed_on: (_, item) => dayOf(item),
  created_at: (_, item) => item.created_at,
  amount: (_, item) => item.amount.fractional,
  'settle.created_at': (database, { settle_id }) =>
    settle_id ? database.settles.get(settle_id).created_at : 0,
};

/** Sorts as the query says: sort[payed_on]=desc&sort[created_at]=desc. */
function sorted(database: Database, c: Context, items: ListItem[]) {
  const sorters = Object.entries(c.req.query()).flatMap(([name, order]) => {
    const field = name.replace(/^sort\[(.+)\]$/, '$1');
    const value = Object.hasOwn(SORT_VALUES, field) && SORT_VALUES[field];
    return value ? [{ value, order }] : [];
  });
  return orderBy(
    items,
    sorters.map(
      ({ value }) =>
        (item: ListItem) =>
          value(database, item),
    ),
    sorters.map(({ order }) => (order === 'desc' ? 'desc' : 'asc')),
  );
}

export const listItemRoutes = (database: Database) => {
  const view = itemView(database);
  const routes = new Hono<SignedIn>()
    .get('/lists/:id/list_items', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const settled = filter(c, 'settled') === 'true';
      const items = itemsWhere(
        database,
        (item) => item.list_id === list_id && !!item.settle_id === settled,
      );
      return c.json(page(c, sorted(database, c, items), 15, view));
    })
    .get('/settles/:id/list_items', (c) => {
      const { id, list_id } = database.settles.get(c.req.param('id'));
      requireMember(database, c.var.user, list_id);
      const items = itemsWhere(database, (item) => item.settle_id === id);
      return c.json(page(c, sorted(database, c, items), 30, view));
    });

  const { expenses, incomes, listPayments: list_payments } = database;
  for (const [path, table] of Object.entries({ expenses, incomes, list_payments })) {
    routes
      .get(`/${path}/:id`, (c) => {
        const item: ListItem = table.get(c.req.param('id'));
        const container = view(item);
        // Somebody who has left the list still follows what they pay or receive.
        const isOwn = 'list_payment' in container && takesPart(c.var.user, container.list_payment);
        if (!isOwn) requireMember(database, c.var.user, item.list_id);
        return c.json(container);
      })
      .delete(`/${path}/:id`, (c) => {
        const { id, list_id } = requireChangeable<ListItem>(
          database,
          c.var.user,
          table,
          c.req.param('id'),
        );
        forgetActivities(database, id);
        touch(database, list_id);
        return c.json(view(table.change(id, { status: 'deleted', updated_at: now() })));
      });
  }
  return routes;
};
