import { euros, makeListPayment } from '@server/store/records';
import type { Commitment } from '@/api/records/payables';
import { commitmentWith, requestWith } from '@/testing/payables';
import {
  compareCommitmentPayableItemContainers,
  getPayableDescriptionTextKey,
  type TwoPartyPayable,
} from './model';
import { transformPayableItemContainersToListItemSections } from './sections';

const transfer = (state?: 'unpaid') => ({
  list_payment: makeListPayment({ state }),
  permissions: {},
});

test.each<[string, TwoPartyPayable, string]>([
  ['an open commitment', commitmentWith(), 'you_owe_to owes_you owes'],
  [
    'a commitment with a marking time',
    commitmentWith({ marked_as_paid_at: 5 }),
    'you_paid paid_you paid',
  ],
  ['an open request', requestWith(), 'requested_you you_requested requested'],
  ['a paid request', requestWith({ state: 'paid' }), 'you_paid paid_you paid'],
  ['an unpaid transfer', transfer('unpaid'), 'pay_beneficiary owes_you owes'],
  ['a transfer in the offline queue', transfer(undefined), 'you_paid paid_you paid'],
])('the sentences of %s', (_, container, expected) => {
  const keys = (['payer', 'beneficiary', 'other'] as const).map((role) =>
    getPayableDescriptionTextKey(container, role).split('.').at(-1),
  );
  expect(keys.join(' ')).toBe(expected);
});

test('commitments sort by state, then by amount, then by names', () => {
  const { payer } = commitmentWith().commitment;
  const from = (nickname: string, cents: number, state: Commitment['state'] = 'unpaid') =>
    commitmentWith({
      state,
      amount: euros(cents),
      payer: { ...payer, member_instance: { ...payer.member_instance, nickname } },
    });
  const sorted = [
    from('Zoe', 900),
    from('guest 2', 500),
    from('Guest 10', 500),
    from('Al', 9000, 'marked'),
  ];
  expect([...sorted].reverse().sort(compareCommitmentPayableItemContainers)).toEqual(sorted);
});

test('a heading stands wherever the day of the last change differs from the row above', () => {
  const noon = (day: number) => new Date(2024, 4, day, 12).getTime() / 1000;
  const rows = transformPayableItemContainersToListItemSections([
    requestWith({ created_at: noon(1), modified_at: noon(6) }),
    requestWith({ created_at: noon(6) + 60, modified_at: 0 }),
    requestWith({ modified_at: noon(7) }),
    requestWith({ modified_at: noon(6) }),
  ]);
  const days = rows.map((row) => ('time' in row ? new Date(row.time).getDate() : 'row'));
  expect(days).toEqual([6, 'row', 'row', 7, 'row', 6, 'row']);
});
