import { makeExpense, makeIncome, makeListPayment, makeMember } from '@server/store/records';
import type { ListPayment } from '@/api/records/listItems';
import { translate } from '@/localisation/i18n';
import { listItemName, paidByText } from './listItemTexts';

const expense = { expense: makeExpense({ name: '' }), permissions: {} };
const income = { income: makeIncome(), permissions: {} };
const transferWith = (fields: Partial<ListPayment> = {}) => ({
  list_payment: makeListPayment({ name: '', ...fields }),
  permissions: {},
});
const transfer = transferWith();
const asked = { effective_payment_request: { payment_request: { id: 'request' } } };
const requested = transferWith({ state: 'unpaid', ...asked });
const deleted = transferWith({ status: 'deleted' });

const ana = { member: makeMember({ user_id: 'ana', nickname: 'Ana' }) };
const ben = { member: makeMember({ nickname: 'Ben' }) };
const long = { member: makeMember({ nickname: 'Wilhelmina van der Berg' }) };
const CUT = 'Wilhelmina van d';

test.each([
  ['Paid by you', expense, ana, undefined],
  ['Paid by Wilhelmina van der Berg', expense, long, undefined],
  ['Received by you', income, ana, undefined],
  ['Received by Wilhelmina van der Berg', income, long, undefined],
  [`You paid ${CUT}`, transfer, ana, long],
  [`${CUT} paid you`, transfer, long, ana],
  [`Ben paid ${CUT}`, transfer, ben, long],
  [`You owe to ${CUT}`, requested, ana, long],
  [`${CUT} owes you`, requested, long, ana],
  [`Ben owes ${CUT}`, requested, ben, long],
  ['Processing', transferWith({ state: 'processing' }), ana, ben],
  ['Unpaid', transferWith({ state: 'unpaid' }), ana, ben],
  ['You paid Ben', deleted, ana, ben],
  ['Ben paid you', deleted, ben, ana],
  [`Ben paid ${CUT}`, deleted, ben, long],
  ['You paid Ben', transferWith({ status: 'deleted', ...asked }), ana, ben],
  ['Cancelled', transferWith({ status: 'deleted', state: 'unpaid', ...asked }), ana, ben],
  ['Deleted', transferWith({ status: 'deleted', state: 'unpaid' }), ana, ben],
  ['Ben paid you', transferWith({ state: undefined }), ben, ana],
  ['', transfer, ana, undefined],
  ['', expense, undefined, undefined],
])('the user reads "%s"', (text, container, payer, beneficiary) => {
  expect(paidByText(container, { userId: 'ana', payer, beneficiary }, translate)).toBe(text);
});

test('only a money transfer without a name gets one', () => {
  expect(listItemName(transfer, translate)).toBe('Money transfer');
  expect(listItemName(expense, translate)).toBe('');
});
