import { makePayment } from '@server/store/records';
import type { PaymentState } from '@/api/entities/enumerations';
import { NetworkError, NotFoundError, UnauthorizedError } from '@/api/errors';
import { derivePaymentState, type Evidence, isLastCheck, weighEvidence } from './effectivePayment';

test.each([
  [undefined, undefined],
  [Number.NaN, undefined],
  [0, undefined],
  [1, 'processing'],
  [100, 'processing'],
  [101, undefined],
  [-3, 'cancelled'],
])('the order status %s claims %s', (orderStatusId, state) => {
  expect(derivePaymentState(orderStatusId)).toBe(state);
});

const forbidden = new UnauthorizedError({ status: 403, url: '' });
const unknown = new NotFoundError({ status: 404, url: '' });
const offline = new NetworkError(undefined, '', {});

test.each([
  ['a 403 ends', 1, [forbidden], false, true],
  ['a 403 for an awaited payment does not end', 9, [forbidden], true, false],
  ['the tenth 403 ends', 10, [forbidden], true, true],
  ['an unknown payment does not end', 9, [unknown], true, false],
  ['the tenth answer ends', 10, [], true, true],
  ['a failure to connect never ends', 99, [unknown, offline], true, false],
])('%s the checks', (_, count, errors, isAwaited, isLast) => {
  expect(isLastCheck(count, errors, isAwaited)).toBe(isLast);
});

const payment = (state: PaymentState) => makePayment({ payable: { kind: '', id: '' }, state });
const paid = payment('paid');

test.each<[string, Partial<Evidence>, PaymentState | undefined, boolean]>([
  [
    'a named payment overrules the link',
    { stored: paid, isNamed: true, orderStatusId: -1 },
    'paid',
    false,
  ],
  [
    "a paid payable confirms the link's payment",
    { stored: paid, payableState: 'paid' },
    'paid',
    false,
  ],
  ['a paid payment that only the link names waits', { stored: paid }, 'processing', false],
  ['and is refuted in the end', { stored: paid, hasEnded: true }, undefined, true],
  [
    'also for a cancelled request',
    { stored: paid, payableState: 'deleted', hasEnded: true },
    undefined,
    true,
  ],
  ['a bare claim is refuted in the end', { orderStatusId: 100, hasEnded: true }, undefined, true],
  [
    'a claim is not refuted when the viewer may not see the payment',
    { orderStatusId: 100, payableState: 'paid', isNamed: true, hasEnded: true },
    undefined,
    false,
  ],
  [
    'a slow payment stays in progress',
    { stored: payment('processing'), hasEnded: true },
    'processing',
    false,
  ],
  [
    'the payer is back before the server has heard from the bank',
    { stored: payment('unpaid'), orderStatusId: 100 },
    'processing',
    false,
  ],
  [
    'the server never hears from the bank',
    { stored: payment('unpaid'), orderStatusId: 100, hasEnded: true },
    'unpaid',
    false,
  ],
  ['a payment was only begun', { stored: payment('unpaid') }, 'unpaid', false],
  ['a failure shows at once', { orderStatusId: -1 }, 'cancelled', false],
  [
    'marking as paid overrules an earlier failure',
    { stored: payment('cancelled'), orderStatusId: -1, payableState: 'marked' },
    undefined,
    false,
  ],
])('%s', (_, evidence, state, isRefuted) => {
  const verdict = weighEvidence({
    isNamed: false,
    payableState: 'unpaid',
    hasEnded: false,
    ...evidence,
  });
  expect([verdict.state, verdict.isRefuted ?? false]).toEqual([state, isRefuted]);
  if (state !== 'paid') expect(verdict.payment?.state).not.toBe('paid');
});
