import { orderBy } from 'es-toolkit/array';
import { sumBy } from 'es-toolkit/math';
import { Hono } from 'hono';
import type { ListBalance, MyBalance } from '@/api/records/balances';
import type { SignedIn } from '../http/context';
import { membershipsOf, requireMember } from '../lists/access';
import { memberView } from '../lists/members';
import type { Database } from '../store/database';
import { balancedMembers, commitmentsOf, totalsOf, ZERO } from './totals';

function listBalance(database: Database, listId: string): ListBalance {
  const { currency } = database.lists.get(listId);
  const totals = totalsOf(database, listId);
  const amount = (fractional: number) => ({ fractional, currency });
  const view = memberView(database, listId);

  const member_totals = balancedMembers(database, listId).map((row) => {
    const { id, list_id, nickname, full_name, avatar, user_id } = view(row).member;
    const total = totals.get(id) ?? ZERO;
    return {
      member_total: {
        member: {
          id,
          list_id,
          nickname,
          full_name,
          avatar,
          user: user_id ? { user: { id: user_id }, public_profile: { id: user_id } } : null,
        },
        balance_total: amount(total.balance),
        expense_total: amount(total.expense),
        cost_total: amount(total.cost),
        income_received_total: amount(total.income_received),
        income_shared_total: amount(total.income_shared),
        payments_paid_total: amount(total.payments_paid),
        payments_received_total: amount(total.payments_received),
      },
    };
  });
  const spent = sumBy(
    [...totals.values()],
    ({ expense, income_received }) => expense - income_received,
  );
  return {
    list_id: listId,
    total: amount(spent),
    member_totals: orderBy(
      member_totals,
      [({ member_total }) => member_total.balance_total.fractional],
      ['desc'],
    ),
  };
}

export const balanceRoutes = (database: Database) =>
  new Hono<SignedIn>()
    .get('/balances', (c) => {
      const data = membershipsOf(database, c.var.user).map(({ id, list_id }): MyBalance => {
        const fractional = totalsOf(database, list_id).get(id)?.balance ?? 0;
        const { currency } = database.lists.get(list_id);
        return { balance: { list: { id: list_id }, amount: { fractional, currency } } };
      });
      return c.json({ data });
    })
    .get('/lists/:id/balance', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      return c.json({ balance: listBalance(database, list_id) });
    })
    .get('/lists/:id/settlement_preview', (c) => {
      const { list_id } = requireMember(database, c.var.user, c.req.param('id'));
      const { modified_at } = database.lists.get(list_id);
      return c.json({
        settlement_preview: {
          list_id,
          list_commitments: commitmentsOf(database, list_id),
          created_at: modified_at,
          updated_at: modified_at,
        },
      });
    });
