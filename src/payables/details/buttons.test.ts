import { commitmentWith, requestWith } from '@/testing/payables';
import { getButtonInfo, type RequestablePayable } from './buttons';

const guest = { ...commitmentWith().commitment.beneficiary, user: null };
const payable = { commitment: { id: 'commitment' } };

test.each<[string, RequestablePayable, payer: string, beneficiary: string, visitor: string]>([
  [
    'an open commitment',
    commitmentWith(),
    'Pay MarkAsPaidPayer',
    'SendRequest MarkAsPaidBeneficiary',
    'Pay',
  ],
  ['a commitment to a guest', commitmentWith({ beneficiary: guest }), 'MarkAsPaidPayer', '', ''],
  [
    'a marked commitment',
    commitmentWith({ state: 'marked' }),
    'MarkAsUnpaidPayer',
    'MarkAsUnpaidBeneficiary',
    '',
  ],
  ['a commitment being paid', commitmentWith({ state: 'processing' }), '', '', ''],
  ['a request for a transfer', requestWith(), 'Pay Decline', 'SendRequest Cancel', 'Pay'],
  [
    'a request for a commitment',
    requestWith({ payable }),
    'Pay MarkAsPaidPayer',
    'SendRequest MarkAsPaidBeneficiary',
    'Pay',
  ],
  [
    'a marked request',
    requestWith({ payable, state: 'marked' }),
    'MarkAsUnpaidPayer',
    'MarkAsUnpaidBeneficiary',
    '',
  ],
  ['a declined request', requestWith({ declined_at: 5 }), '', '', ''],
  ['a cancelled request', requestWith({ state: 'deleted' }), '', '', ''],
])('the buttons of %s', (_, container, ...expected) => {
  const buttons = ['ben', 'noor', ''].map((userId) =>
    getButtonInfo(container, userId)
      .map(({ type }) => type)
      .join(' '),
  );
  expect(buttons).toEqual(expected);
});
