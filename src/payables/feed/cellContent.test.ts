import { euros, makeSinglePayable, makeSinglePaymentRequest } from '@server/store/records';
import type {
  PayableItemContainer,
  SinglePayable,
  SinglePaymentRequest,
} from '@/api/records/payables';
import { translate as t } from '@/localisation/i18n';
import { createFormat } from '@/money/format/useFormat';
import { commitmentWith, requestWith } from '@/testing/payables';
import { cellContent } from './cellContent';

const context = { t, ...createFormat('en', t), now: 1_000_000 };

const singleRequest = (fields: Partial<SinglePaymentRequest>) => ({
  single_payment_request: makeSinglePaymentRequest({
    beneficiary: { user: { id: 'noor' } },
    ...fields,
  }),
});
const { payer, settle } = commitmentWith().commitment;
const LONG_NAME = {
  payer: {
    ...payer,
    member_instance: { ...payer.member_instance, nickname: 'Ben from the ground floor' },
  },
};
const SPLIT = { open: false, splitted: true, total_payables: 3, total_amount_paid: euros(3000) };

test.each<[string, PayableItemContainer, string, object]>([
  [
    'a commitment owed to the user',
    commitmentWith(),
    'noor',
    {
      subtitle: 'Ben owes you',
      title: 'Settlement: Trip',
      badge: 'pending',
      picture: { userId: 'ben' },
    },
  ],
  [
    'a commitment of somebody with a long name',
    commitmentWith(LONG_NAME),
    'noor',
    { subtitle: 'Ben from the ground floor owes you' },
  ],
  [
    'a commitment being paid',
    commitmentWith({ state: 'processing' }),
    'ben',
    { badge: 'processing', isDue: false, hasButton: false },
  ],
  [
    'a request that was declined and deleted',
    requestWith({ state: 'deleted', declined_at: 5 }),
    'ben',
    {
      title: 'Trip - Taxi',
      badge: 'declined',
      isStruckThrough: true,
      isDue: false,
      hasButton: false,
    },
  ],
  [
    'a request without a description',
    requestWith({ description: '' }),
    'ben',
    { title: 'Trip', isPayer: true },
  ],
  [
    'an English request in a Hebrew list',
    requestWith({ list_name: 'דירה', description: 'Rent' }),
    'ben',
    { title: '\u200e\u2068דירה\u2069 - Rent' },
  ],
  [
    'a settlement of a Hebrew list',
    commitmentWith({ settle: settle && { settle: { ...settle.settle, list_name: 'דירה' } } }),
    'ben',
    { title: 'Settlement: \u200e\u2068דירה\u2069' },
  ],
  [
    'a split request, partly paid',
    singleRequest({ ...SPLIT, total_payables_paid: 1 }),
    'noor',
    { badge: 'pending', badgeText: '1/3 PAID', picture: { progress: { count: 3, filled: 1 } } },
  ],
  [
    'a split request, fully paid',
    singleRequest({ ...SPLIT, total_payables_paid: 3 }),
    'noor',
    { badge: 'paid', badgeText: '3/3 PAID - €30.00', hasButton: false },
  ],
  [
    'a split request that finished with a decline and has expired since',
    singleRequest({ ...SPLIT, total_payables_paid: 2, total_payables_declined: 1, expires_at: 1 }),
    'noor',
    { badge: undefined },
  ],
  [
    'an open request without an amount',
    singleRequest({
      amount: { fractional: null, currency: 'EUR' },
      total_payables: 2,
      total_amount_paid: euros(700),
    }),
    'noor',
    { subtitle: 'You request an amount', amount: undefined, badgeText: 'PAID 2X - €7.00' },
  ],
])('the row of %s', (_, container, userId, expected) => {
  expect(cellContent(container, { ...context, userId })).toMatchObject(expected);
});

test.each<[string, Partial<SinglePaymentRequest>, Partial<SinglePayable>, object]>([
  ['is open', {}, {}, { badge: 'pending', isPayer: true, isDue: true, hasButton: true }],
  [
    'was paid before the request was cancelled',
    { cancelled: true },
    { state: 'paid' },
    { badge: 'paid', isStruckThrough: false },
  ],
  ['is being paid', {}, { state: 'processing' }, { badge: 'processing', hasButton: false }],
  ['was cancelled', { cancelled: true }, {}, { badge: 'cancelled', isStruckThrough: true }],
  [
    'has expired',
    { expires_at: 1 },
    {},
    { badge: 'expired', hasButton: false, picture: { grayscale: true } },
  ],
])('the row of a single payable that %s', (_, requestFields, fields, expected) => {
  const single_payable = makeSinglePayable({ splitted_user: { user: { id: 'ben' } }, ...fields });
  const request = singleRequest({ ...SPLIT, ...requestFields });
  expect(cellContent({ single_payable }, { ...context, userId: 'ben', request })).toMatchObject(
    expected,
  );
});
