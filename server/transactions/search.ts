import { countBy } from 'es-toolkit/array';
import { type Context, Hono } from 'hono';
import { DEFAULT_CATEGORY_ID, DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import type { ListItem, ListSearchListItemContainer } from '@/api/records/listItems';
import type { SignedIn } from '../http/context';
import { filter, filterList, page } from '../http/paging';
import { membershipsOf } from '../lists/access';
import type { Database } from '../store/database';
import { subunits } from './exchangeRates';
import { dayOf, isExpense, isIncome, itemsWhere, itemView, payerOf, peopleIn } from './items';

const typeOf = (item: ListItem) => {
  if (isExpense(item)) return 'expense';
  return isIncome(item) ? 'income' : 'list_payment';
};

const categoryOf = (item: ListItem) =>
  item.category?.id ??
  (typeOf(item) === 'list_payment' ? DEFAULT_MONEY_TRANSFER_CATEGORY_ID : DEFAULT_CATEGORY_ID);

/** An empty filter matches everything. */
const oneOf = (values: string[], ...candidates: (string | number)[]) =>
  values.length === 0 || candidates.some((value) => values.includes(String(value)));

/** Parses a min or max amount. Incomplete input such as "-" or "." means no limit. */
function bound(text = '', none: number) {
  const value = Number.parseFloat(text);
  return Number.isNaN(value) ? none : value;
}

function matches(c: Context) {
  const query = (c.req.query('query') ?? '').trim().toLowerCase();
  const lists = filterList(c, 'lists');
  const types = filterList(c, 'types');
  const people = filterList(c, 'involved_members');
  const payers = filterList(c, 'payers');
  const categories = filterList(c, 'categories');
  const settled = filter(c, 'settled');
  const currency = filter(c, 'currency');
  const min = bound(filter(c, 'amount][min'), -Infinity);
  const max = bound(filter(c, 'amount][max'), Infinity);
  const [from, to] = [filter(c, 'period][from'), filter(c, 'period][to')];

  return (item: ListItem) => {
    const amount =
      Math.abs(item.amount.fractional) / subunits(item.amount.currency).subunit_to_unit;
    return (
      item.status === 'active' &&
      item.name.toLowerCase().includes(query) &&
      oneOf(lists, item.list_id) &&
      oneOf(types, typeOf(item)) &&
      oneOf(people, ...peopleIn(item)) &&
      oneOf(payers, payerOf(item)) &&
      (settled === undefined || String(!!item.settle_id) === settled) &&
      (!currency || currency === item.source_amount.currency) &&
      amount >= min &&
      amount <= max &&
      (!from || dayOf(item) >= from) &&
      (!to || dayOf(item) <= to) &&
      oneOf(categories, categoryOf(item))
    );
  };
}

export const searchRoutes = (database: Database) =>
  new Hono<SignedIn>().get('/list_items/search', (c) => {
    const own = new Set(membershipsOf(database, c.var.user).map(({ list_id }) => list_id));
    const isMatch = matches(c);
    const found = itemsWhere(database, (item) => own.has(item.list_id) && isMatch(item));
    found.sort((a, b) => dayOf(b).localeCompare(dayOf(a)) || b.created_at - a.created_at);

    const view = (item: ListItem): ListSearchListItemContainer => {
      const { permissions, ...result } = itemView(database)(item);
      return result;
    };
    return c.json({
      ...page(c, found, 15, view),
      aggregations: {
        category: Object.entries(countBy(found, categoryOf)).map(([key, count]) => ({
          key,
          count,
        })),
      },
    });
  });
