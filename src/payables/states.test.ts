import { makeDirectPayable, makeListPayment, makeUser } from '@server/store/records';
import type { ListPayment } from '@/api/records/listItems';
import type { DirectPayable } from '@/api/records/payables';
import { translate } from '@/localisation/i18n';
import { createFormat } from '@/money/format/useFormat';
import { commitmentWith, requestWith } from '@/testing/payables';
import { getButtonInfo } from './details/buttons';
import { cellContent } from './feed/cellContent';
import { getPayableDescriptionTextKey, type TwoPartyPayable } from './model';

// What each person reads of the same payable, in every state, and which buttons they get.

const ben = makeUser({ id: 'ben', first_name: 'Ben', last_name: 'S' });
const noor = makeUser({ id: 'noor', first_name: 'Noor', last_name: 'V' });
const asked = { effective_payment_request: { payment_request: { id: 'request' } } };
const guest = { ...commitmentWith().commitment.beneficiary, user: null };

const transfer = (state?: ListPayment['state'], fields: Partial<ListPayment> = {}) => ({
  list_payment: makeListPayment({ state, ...fields }),
  permissions: {},
});
const direct = (state: DirectPayable['state']) => ({
  direct_payable: makeDirectPayable(ben, noor, { state }),
});
const forCommitment = (fields: Parameters<typeof requestWith>[0] = {}) =>
  requestWith({ payable: { commitment: { id: 'commitment' } }, ...fields });

const OWED = ['You owe to Noor', 'Ben owes you', 'Ben owes Noor'];
const ASKED = ['Noor requests from you', 'You request Ben', 'Noor requests Ben'];
const PAID = ['You paid Noor', 'Ben paid you', 'Ben paid Noor'];
const everybody = (text: string) => [text, text, text];

const MARK_AS_PAYER = ['MarkAsPaidPayer', '', ''];
const UNMARK = ['MarkAsUnpaidPayer', 'MarkAsUnpaidBeneficiary', ''];
const PAY_OR_MARK = ['Pay MarkAsPaidPayer', 'SendRequest MarkAsPaidBeneficiary', 'Pay'];
const PAY_OR_END = ['Pay Decline', 'SendRequest Cancel', 'Pay'];
const NONE = everybody('');

test.each<[string, TwoPartyPayable, badge: string | undefined, string[], buttons: string[]]>([
  ['an unpaid commitment', commitmentWith(), 'pending', OWED, PAY_OR_MARK],
  [
    'a commitment to a guest',
    commitmentWith({ beneficiary: guest }),
    'pending',
    OWED,
    MARK_AS_PAYER,
  ],
  ['a requested commitment', commitmentWith(asked), 'pending', OWED, PAY_OR_MARK],
  ['its request', forCommitment(), 'pending', ASKED, PAY_OR_MARK],
  ['a commitment being paid', commitmentWith({ state: 'processing' }), 'processing', OWED, NONE],
  ['its request', forCommitment({ state: 'processing' }), 'processing', ASKED, NONE],
  ['a marked commitment', commitmentWith({ state: 'marked' }), 'paid', PAID, UNMARK],
  ['its request', forCommitment({ state: 'marked' }), 'paid', PAID, UNMARK],
  ['a paid commitment', commitmentWith({ state: 'paid' }), 'paid', PAID, NONE],
  ['its request', forCommitment({ state: 'paid' }), 'paid', PAID, NONE],

  [
    'a commitment in a state from a newer server',
    commitmentWith({ state: 'refunded' as 'paid' }),
    undefined,
    everybody('Unknown'),
    NONE,
  ],
  ['its request', forCommitment({ state: 'refunded' as 'paid' }), undefined, ASKED, NONE],

  ['a transfer that was only begun', transfer('unpaid'), undefined, everybody('Unpaid'), NONE],
  ['a requested transfer', transfer('unpaid', asked), 'pending', OWED, NONE],
  ['its request', requestWith(), 'pending', ASKED, PAY_OR_END],
  ['a transfer being paid', transfer('processing', asked), 'processing', OWED, NONE],
  ['its request', requestWith({ state: 'processing' }), 'processing', ASKED, NONE],
  ['a declined request', requestWith({ declined_at: 5 }), 'declined', ASKED, NONE],
  ['a cancelled request', requestWith({ state: 'deleted' }), 'cancelled', ASKED, NONE],
  ['its transfer', transfer('deleted', asked), 'cancelled', everybody('Cancelled'), NONE],
  [
    'a deleted transfer',
    transfer('marked', { status: 'deleted' }),
    'cancelled',
    everybody('Deleted'),
    NONE,
  ],
  [
    'a transfer that was settled meanwhile',
    transfer('unpaid', { ...asked, settle_id: 's' }),
    undefined,
    everybody('Unpaid'),
    NONE,
  ],
  ['a marked transfer', transfer('marked'), 'paid', PAID, NONE],
  ['a transfer in the offline queue', transfer(), 'paid', PAID, NONE],
  ['a paid transfer', transfer('paid'), 'paid', PAID, NONE],

  ['a direct payment that was only begun', direct('unpaid'), undefined, everybody('Unpaid'), NONE],
  ['a direct payment under way', direct('processing'), 'processing', OWED, NONE],
  ['a paid direct payment', direct('paid'), 'paid', PAID, NONE],
])('%s reads the same for everybody', (_, container, badge, sentences, buttons) => {
  const names = { payer: 'Ben', beneficiary: 'Noor' };
  const roles = ['payer', 'beneficiary', 'other'] as const;
  expect(
    roles.map((role) => translate(getPayableDescriptionTextKey(container, role), names)),
  ).toEqual(sentences);

  const context = { t: translate, ...createFormat('en', translate), now: 0, userId: 'ben' };
  expect(cellContent(container, context)?.badge).toBe(badge);

  // Somebody who isn't signed in has an empty id.
  const buttonsOf = (userId: string) =>
    'commitment' in container || 'payment_request' in container
      ? getButtonInfo(container, userId).map(({ type }) => type)
      : [];
  const seen = ['ben', 'noor', 'cleo', ''].map((userId) => buttonsOf(userId).join(' '));
  expect(seen).toEqual([...buttons, buttons[2]]);
});
