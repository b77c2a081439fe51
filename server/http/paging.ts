import type { Context } from 'hono';
import type { PagedAnswer } from '@/api/records/paged';

/** Paginates the rows. `view` is applied only to those on the requested page. */
export function page<Row, Container>(
  c: Context,
  rows: Row[],
  perPage: number,
  view: (row: Row) => Container,
): PagedAnswer<Container> {
  const current_page = numberArg(c, 'page', 1);
  const size = Math.min(numberArg(c, 'per_page', perPage), 200);
  const start = (current_page - 1) * size;
  return {
    data: rows.slice(start, start + size).map(view),
    pagination: {
      current_page,
      total_pages: Math.max(1, Math.ceil(rows.length / size)),
      total_entries: rows.length,
    },
  };
}

/** Page 0 means the first page. */
const numberArg = (c: Context, name: string, fallback: number) =>
  Math.max(1, Math.floor(Number(c.req.query(name))) || fallback);

export const filter = (c: Context, name: string) => c.req.query(`filter[${name}]`);

/** A filter over several values: filter[state]=paid,unpaid. */
export const filterList = (c: Context, name: string) =>
  (filter(c, name) ?? '').split(',').filter(Boolean);
