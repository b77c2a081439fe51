/*
 * Checks who may pay or share, first for a request alone and then for a payable together with its
 * request. Each row overrides a few fields of a generated record, names the viewer by id, and
 * gives the part of the result that matters. The rules get the viewer and the clock as arguments,
 * so no store or fake timer is needed.
 */
import { makeSinglePayable, makeSinglePaymentRequest } from '@server/store/records';
import type { SinglePayable, SinglePaymentRequest } from '@/api/records/payables';
import { singlePayableProperties, singlePaymentRequestProperties } from './rules';

/**
 * Milliseconds, whereas `expires_at` is in seconds. An expiry of 1000 equals this instant and
 * still counts as active, because the comparison is strict; 999 becomes 999,000 and has expired.
 */
const NOW = 1_000_000;
const party = (id: string) => ({ user: { id } });
/**
 * The given fields are spread last, so a row can replace noor as beneficiary, even with null.
 */
const request = (fields: Partial<SinglePaymentRequest>) => ({
  single_payment_request: makeSinglePaymentRequest({ beneficiary: party('noor'), ...fields }),
});
/**
 * With 2 paid and 1 declined the sum reaches 3, so the request is finished, yet 2 is not 3, so it
 * isn't fully paid.
 */
const SPLIT = { open: false, splitted: true, total_payables: 3 };

// An open request ignores those sums: 1 paid and 1 declined out of 2 leave it active, since more
// people may still pay. Sharing doesn't depend on being finished either, which is why the
// beneficiary of a finished split can still share.
test.each<[string, Partial<SinglePaymentRequest>, string, object]>([
  [
    'is open stays payable when all its payables have ended',
    { total_payables: 2, total_payables_paid: 1, total_payables_declined: 1 },
    'ben',
    { isFinished: false, isFullyPaid: false, isActive: true, canPay: true, canShare: false },
  ],
  ['is open is not paid by its beneficiary', {}, 'noor', { canPay: false, canShare: true }],
  [
    'is split finishes with a decline among the payments',
    { ...SPLIT, total_payables_paid: 2, total_payables_declined: 1 },
    'noor',
    { isFinished: true, isActive: false, isFullyPaid: false, isDeclined: false, canShare: true },
  ],
  ['is split is not paid as a whole', SPLIT, 'ben', { isActive: true, canPay: false }],
  [
    'is one on one is declined with its payable',
    { ...SPLIT, one_on_one: true, total_payables: 1, total_payables_declined: 1 },
    'noor',
    { isDeclined: true, isActive: false },
  ],
  ['has only the flag is cancelled', { cancelled: true }, 'noor', { canShare: false }],
  ['has only the time is cancelled', { cancelled_at: 5 }, 'ben', { canPay: false }],
  ['expires this instant is active', { expires_at: NOW / 1000 }, 'ben', { canPay: true }],
  ['has expired is inactive', { expires_at: NOW / 1000 - 1 }, 'ben', { canPay: false }],
  ['has no expiry time never expires', { expires_at: 0 }, 'ben', { isExpired: false }],
  ['has no beneficiary is not that of a visitor', { beneficiary: null }, '', { canShare: false }],
  [
    'leaves the amount to its payers has none',
    { amount: { fractional: null, currency: 'EUR' } },
    'ben',
    { hasAmount: false, amount: undefined, currency: 'EUR' },
  ],
])('a request that %s', (_, fields, userId, expected) => {
  // Compares only the properties that a row lists, so new properties don't break these rows.
  expect(singlePaymentRequestProperties(request(fields), userId, NOW)).toMatchObject(expected);
});

const NO = { canPay: false, canShare: false };
const PAYS = { canPay: true, canShare: false };

// For a split share the viewer's id decides: cleo is refused ben's share because it has a user and
// she is another one. With `splitted_user` null, or with an empty viewer id, the share counts as
// payable by anyone. The empty id must still not match the missing user, hence `isOriginalPayer:
// false` for the visitor.
test.each<[string, Partial<SinglePaymentRequest>, Partial<SinglePayable>, string, object]>([
  ['the beneficiary shares it', SPLIT, {}, 'noor', { canPay: false, canShare: true }],
  ['its participant pays it', SPLIT, {}, 'ben', { ...PAYS, isOriginalPayer: true }],
  ['another user may not pay it', SPLIT, {}, 'cleo', { ...NO, isInvolved: false }],
  [
    'anyone pays that of a participant without an account',
    SPLIT,
    { splitted_user: null },
    'cleo',
    { ...PAYS, isOriginalPayer: false },
  ],
  [
    'a visitor is not taken for a participant without an account',
    SPLIT,
    { splitted_user: null },
    '',
    { ...PAYS, isOriginalPayer: false, isInvolved: false },
  ],
  [
    'that of an open request is meant for its payer',
    {},
    { splitted_user: null, payer: party('cleo'), payer_name: 'Cleo' },
    'cleo',
    { ...PAYS, isOriginalPayer: true, originalPayerName: 'Cleo' },
  ],
  ['its own expiry does not count', SPLIT, { expires_at: 1 }, 'ben', PAYS],
  ['it ends with its request', { ...SPLIT, cancelled: true }, {}, 'ben', NO],
  ['it ends when declined', SPLIT, { declined_at: 5 }, 'ben', NO],
  ['it is not paid twice', SPLIT, { state: 'processing' }, 'ben', NO],
  [
    "the beneficiary's own share needs nothing",
    SPLIT,
    { state: 'marked', splitted_user: party('noor') },
    'noor',
    { ...NO, isSelfIncluded: true },
  ],
])('a single payable: %s', (_, requestFields, fields, userId, expected) => {
  // Ben is the participant unless a row says otherwise, so rows with empty payable fields are
  // about his share.
  const payable = { single_payable: makeSinglePayable({ splitted_user: party('ben'), ...fields }) };
  expect(singlePayableProperties(request(requestFields), payable, userId, NOW)).toMatchObject(
    expected,
  );
});
