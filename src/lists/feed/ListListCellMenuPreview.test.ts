import { euros } from '@server/store/records';
import type { MemberTotal } from '@/api/records/balances';
import { previewedTotals } from './ListListCellMenuPreview';

const totalOf = (fractional: number, place: number) =>
  ({
    member_total: {
      member: { user: { user: { id: `${place}` } } },
      balance_total: euros(fractional),
    },
  }) as MemberTotal;

test.each([
  [
    'the user and the debtors among the last three',
    [50, 40, 30, 20, 10, 0, -10, -20, -50, -70],
    4,
    [50, 10, -20, -50, -70],
  ],
  ['no member twice', [50, -20, -30], 0, [50, -20, -30]],
  ['no other member with a positive balance', [50, 40, 30, 20, -140], 1, [50, 40, -140]],
])('besides the first member, the preview shows %s', (_, balances, user, expected) => {
  const shown = previewedTotals(balances.map(totalOf), `${user}`);
  expect(shown.map(({ member_total }) => member_total.balance_total.fractional)).toEqual(expected);
});
