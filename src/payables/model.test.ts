/*
 * Checks the rules for payables that screens depend on: which status wins when several fields
 * disagree, which sentence describes a payable, how commitments sort, and where day headings fall.
 * Records come from factories, and each case overrides only the fields that it is about. The
 * status cases run as one table, in which every row holds a name, the arguments and the expected
 * status.
 */
import {
  euros,
  makeDirectPayable,
  makeListPayment,
  makeSinglePayable,
  makeSinglePaymentRequest,
  makeUser,
} from '@server/store/records';
import type { ListPayment } from '@/api/records/listItems';
import type { Commitment, SinglePayable } from '@/api/records/payables';
import { commitmentWith, requestWith } from '@/testing/payables';
import {
  compareCommitmentPayableItemContainers,
  getPayableDescriptionTextKey,
  getPayableStatus,
} from './model';
import { transformPayableItemContainersToListItemSections } from './sections';

/**
 * `fields` is spread after `state`, so a case can add a request, a settlement or a deletion to the
 * same transfer.
 */
const transfer = (state?: ListPayment['state'], fields: Partial<ListPayment> = {}) => ({
  list_payment: makeListPayment({ state, ...fields }),
  permissions: {},
});
const direct = { direct_payable: makeDirectPayable(makeUser(), makeUser()) };
const share = (fields: Partial<SinglePayable> = {}) => ({
  single_payable: makeSinglePayable(fields),
});

/**
 * Spread into a transfer, this makes it count as asked for: "requested" instead of "unpaid", and
 * "cancelled" instead of "deleted".
 */
const asked = { effective_payment_request: { payment_request: { id: 'request' } } };
/**
 * A covered payment overrules a payable that is still unpaid.
 */
const payment = { state: 'processing', isCovered: true } as const;

// Many rows pin the order of the checks. A paid transfer stays paid although its list is settled,
// and a paid share survives the cancelling of its request. In the expiry row, `expires_at` is in
// seconds and `now` in milliseconds: 1 * 1000 is less than 2000, so it has expired.
test.each<[string, Parameters<typeof getPayableStatus>, string]>([
  ['a transfer in the offline queue', [transfer(undefined)], 'marked'],
  ['a transfer whose payment was broken off', [transfer('unpaid')], 'unpaid'],
  ['a transfer with a request', [transfer('unpaid', asked)], 'requested'],
  [
    'a requested transfer when its list is settled',
    [transfer('unpaid', { ...asked, settle_id: 's' })],
    'settled',
  ],
  ['a paid transfer when its list is settled', [transfer('paid', { settle_id: 's' })], 'paid'],
  ['a deleted transfer', [transfer('marked', { status: 'deleted' })], 'deleted'],
  [
    'a deleted transfer that was asked for',
    [transfer('unpaid', { ...asked, status: 'deleted' })],
    'cancelled',
  ],
  [
    'a transfer whose request was declined',
    [transfer('unpaid', asked), { request: { declined_at: 5 } }],
    'declined',
  ],
  ['a direct payment that never started', [direct], 'unpaid'],
  ['a payable that lags behind its payment', [direct, { payment }], 'processing'],
  ['a failed payment', [direct, { payment: { state: 'cancelled', isCovered: false } }], 'unpaid'],
  ['a commitment with a marking time', [commitmentWith({ marked_as_paid_at: 5 })], 'marked'],
  ['a marked request', [requestWith({ state: 'marked' })], 'marked'],
  ['a declined request', [requestWith({ state: 'deleted', declined_at: 5 })], 'declined'],
  ['a share', [share()], 'requested'],
  ['a share that has expired', [share({ expires_at: 1 }), { now: 2000 }], 'expired'],
  [
    'a share of a cancelled request',
    [share(), { request: makeSinglePaymentRequest({ cancelled: true }) }],
    'cancelled',
  ],
  [
    'a share that was paid before',
    [share({ state: 'paid' }), { request: makeSinglePaymentRequest({ cancelled: true }) }],
    'paid',
  ],
])('the status of %s', (_, payable, status) => {
  expect(getPayableStatus(...payable)).toBe(status);
});

test('the sentence follows the payment, which can be ahead of its transfer', () => {
  // Without the payment, this transfer would be merely "unpaid" and get the plain status text
  // instead of a sentence.
  const key = getPayableDescriptionTextKey(transfer('unpaid'), 'payer', { payment });
  expect(key).toBe('signed_in.settlements.you_owe_to');
});

test('commitments sort by state, then by amount, then by names', () => {
  const { payer } = commitmentWith().commitment;
  // Varies only what the comparison reads: state, amount and the payer's nickname.
  const from = (nickname: string, cents: number, state: Commitment['state'] = 'unpaid') =>
    commitmentWith({
      state,
      amount: euros(cents),
      payer: { ...payer, member_instance: { ...payer.member_instance, nickname } },
    });
  // Open ones come before the marked one, although that has the largest amount. The two of 500
  // show that case is ignored and that 2 sorts before 10.
  const sorted = [
    from('Zoe', 900),
    from('guest 2', 500),
    from('Guest 10', 500),
    from('Al', 9000, 'marked'),
  ];
  // Reversed first, so that the sort has work to do, and on a copy, because `reverse` changes its
  // array.
  expect([...sorted].reverse().sort(compareCommitmentPayableItemContainers)).toEqual(sorted);
});

test('a heading stands wherever the day of the last change differs from the row above', () => {
  // In seconds, like the records. Local noon stays well clear of midnight, and `getDate` below
  // reads local days too.
  const noon = (day: number) => new Date(2024, 4, day, 12).getTime() / 1000;
  // The second request was never modified, so its creation on day 6 counts and it needs no new
  // heading. The last one returns to day 6 after day 7 and gets a heading of its own, since days
  // aren't merged.
  const rows = transformPayableItemContainersToListItemSections([
    requestWith({ created_at: noon(1), modified_at: noon(6) }),
    requestWith({ created_at: noon(6) + 60, modified_at: 0 }),
    requestWith({ modified_at: noon(7) }),
    requestWith({ modified_at: noon(6) }),
  ]);
  const days = rows.map((row) => ('time' in row ? new Date(row.time).getDate() : 'row'));
  expect(days).toEqual([6, 'row', 'row', 7, 'row', 6, 'row']);
});
