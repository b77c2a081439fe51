import { euros } from '@server/store/records';
import type { MemberTotal } from '@/api/records/balances';
import { upsertListBalance } from '@/state/slices/listBalances';
import { addOrUpdateListSettlementPreview } from '@/state/slices/listSettlementPreviews';
import { makeStore } from '@/state/store';
import { memberIdOf } from './memberTotals';
import { getSettleSuggestionsForMember, getSettleSuggestionsSelector } from './selectors';
import { type SettleSuggestion, SettleSuggestionType } from './suggestions';

type Transfer = [payer: string, beneficiary: string, cents: number];

const totalOf = ([id, balance]: [string, number]): MemberTotal => ({
  member_total: {
    member: {
      id,
      list_id: 'trip',
      nickname: id,
      full_name: id,
      avatar: { image: null, initials: null, user_id: null },
      user: id === 'me' ? { user: { id: 'user' } } : null,
    },
    balance_total: euros(balance),
    expense_total: euros(0),
    cost_total: euros(0),
    income_received_total: euros(0),
    income_shared_total: euros(0),
    payments_paid_total: euros(0),
    payments_received_total: euros(0),
  },
});

function stateWith(balances: Record<string, number>, preview?: Transfer[]) {
  const { dispatch, getState } = makeStore({ persist: false });
  const member_totals = Object.entries(balances).map(totalOf);
  dispatch(upsertListBalance({ list_id: 'trip', total: euros(0), member_totals }));
  if (preview) {
    const list_commitments = preview.map(([payer_id, beneficiary_id, cents]) => ({
      list_commitment: { payer_id, beneficiary_id, amount: euros(cents) },
    }));
    const dates = { created_at: 0, updated_at: 0 };
    dispatch(addOrUpdateListSettlementPreview({ list_id: 'trip', list_commitments, ...dates }));
  }
  return getState();
}

const inWords = ({ settleSuggestionType, memberTotal, amount }: SettleSuggestion) =>
  `${settleSuggestionType === SettleSuggestionType.Pay ? 'pay' : 'request'} ` +
  `${memberIdOf(memberTotal)} ${amount.fractional}`;

test.each<[string, Record<string, number>, Transfer[] | undefined, string[]]>([
  ['is even', { me: 0, a: 10, b: -10 }, [['b', 'me', 10]], []],
  ['is no member', { a: 10, b: -10 }, undefined, []],
  [
    'owes pays in the stored order, whatever the preview says',
    { a: 10, x: -35, b: 50, c: 5, me: -30 },
    [['me', 'b', 30]],
    ['pay a 10', 'pay b 20'],
  ],
  [
    'owes more than others are owed',
    { me: -100, a: 10, b: 20 },
    undefined,
    ['pay a 10', 'pay b 20'],
  ],
  ['is owed but has no preview', { me: 10, a: -10 }, undefined, []],
  [
    "is owed gets the preview's transfers, beyond the balance too",
    { me: 10, a: -5, b: -10, c: 5 },
    [
      ['b', 'me', 7],
      ['b', 'c', 5],
      ['somebody who left', 'me', 3],
      ['a', 'me', 9],
    ],
    ['request b 7', 'request a 9'],
  ],
])('a user who %s', (_, balances, preview, expected) => {
  const suggestions = getSettleSuggestionsSelector(stateWith(balances, preview), 'trip', 'user');
  expect(suggestions.map(inWords)).toEqual(expected);
});

test.each([
  [{ me: -10, a: 10 }, ['pay a 10']],
  [{ me: 0, a: 0 }, ['pay a 0']],
  [{ me: 10, a: -10 }, ['request a 0']],
  [{ a: 10 }, []],
])('the suggestion for one member with the balances %j', (balances, expected) => {
  const state = stateWith(balances);
  const select = () => getSettleSuggestionsForMember(state, 'trip', 'user', 'a');
  expect(select().map(inWords)).toEqual(expected);
  expect(select()).toBe(select());
});
