import { euros, makeSinglePayable, makeSinglePaymentRequest } from '@server/store/records';
import type { SinglePayable, SinglePaymentRequest } from '@/api/records/payables';
import { i18n, type Translate } from '@/localisation/i18n';
import { payableHeading } from '../pay/payableHeading';
import { endingOf, requestOverview } from './requestOverview';

const t = i18n.t as Translate;

const share = (name: string, fields: Partial<SinglePayable> = {}) =>
  makeSinglePayable({
    id: `${name}'s`,
    amount: euros(400),
    splitted_user: { user: { id: name } },
    splitted_user_nickname: name,
    ...fields,
  });

/** Noor's request for 10 euros as `userId` sees it. It is split if there are shares. */
const view = (userId: string, fields: Partial<SinglePaymentRequest>, ...shares: SinglePayable[]) =>
  requestOverview(
    {
      single_payment_request: makeSinglePaymentRequest({
        beneficiary: { user: { id: 'Noor' } },
        open: shares.length === 0,
        splitted: shares.length > 0,
        total_payables: shares.length,
        ...fields,
      }),
    },
    shares.map((single_payable) => ({
      single_payable,
      permissions: { delete: single_payable.splitted_user?.user?.id === userId },
    })),
    { t, userId, now: Date.now() },
  );

const [ben, cleo, own] = [share('Ben'), share('Cleo'), share('Noor', { state: 'marked' })];
const oneOnOne = { one_on_one: true };
const NOTHING = { canShare: false, canCancel: false, toPay: undefined, toDecline: undefined };

test.each([
  [
    'the beneficiary shares and cancels',
    () => view('Noor', {}, ben, cleo),
    { ...NOTHING, title: 'You request', canShare: true, canCancel: true },
  ],
  [
    'a participant pays or declines their own share',
    () => view('Cleo', {}, ben, cleo),
    { amount: euros(1000), toPay: { amount: euros(400) }, toDecline: "Cleo's" },
  ],
  ['an outsider only looks', () => view('Dirk', {}, ben, cleo), NOTHING],
  ['a declined share stays declined', () => view('Ben', {}, { ...ben, declined: true }), NOTHING],
  ['an expired request offers nothing', () => view('Ben', { expires_at: 1 }, ben, cleo), NOTHING],
  [
    'anyone pays an open request, which has no amount here',
    () => view('Dirk', { variable_amount: true, amount: { fractional: null, currency: 'EUR' } }),
    { title: 'Noor requests an amount\nfor ‘Concert tickets’', toPay: { amount: undefined } },
  ],
  [
    "one on one, the payer sees their share and not the beneficiary's",
    () => view('Ben', oneOnOne, own, ben),
    { title: 'Noor requests from you', amount: euros(400), toDecline: "Ben's" },
  ],
  [
    'one on one, the beneficiary sees the total',
    () => view('Noor', oneOnOne, ben),
    { title: 'You request from Ben', amount: euros(1000), canCancel: true },
  ],
])('%s', (_, overview, expected) => {
  const absent = { toPay: undefined, toDecline: undefined };
  expect({ ...absent, ...overview() }).toMatchObject(expected);
});

test.each([
  ['paid', { total_payables_paid: 2, cancelled: true }],
  ['cancelled', { total_payables_paid: 1, total_payables_declined: 1, cancelled: true }],
  ['times_paid', { total_payables_paid: 1, total_payables_declined: 1, expires_at: 1 }],
  ['expired', { total_payables_paid: 1, expires_at: 1 }],
  [undefined, { total_payables_declined: 1 }],
])('the ending is %s for %o', (ending, fields) => {
  const overview = view('Noor', fields, ben, cleo);
  expect(overview && endingOf(overview)).toBe(ending);
});

test.each([
  ['Ben', ben, 'Pay Noor'],
  ['Ben', { ...ben, declined: true }, 'Noor requests from you'],
  ['Noor', ben, 'You request from Ben'],
  ['Cleo', ben, 'Noor requests from Ben'],
  ['Ben', share('Ben', { state: 'paid' }), 'You paid'],
  ['Noor', share('Ben', { state: 'paid' }), 'Ben paid you'],
  ['Cleo', share('Ben', { state: 'paid' }), 'Ben paid Noor'],
  ['Cleo', own, 'Noor paid'],
])('the title of a payable for %s (case %#)', (userId, payable, title) => {
  const [properties] = view(userId, {}, payable)?.payables ?? [];
  expect(properties && payableHeading(t, properties).title).toBe(title);
});
