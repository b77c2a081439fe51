import { makeExpense, makeIncome, makeListPayment, makeMember } from '@server/store/records';
import { translate } from '@/localisation/i18n';
import { listItemName, paidByText } from './listItemTexts';

const expense = { expense: makeExpense({ name: '' }), permissions: {} };
const income = { income: makeIncome(), permissions: {} };
const transfer = { list_payment: makeListPayment({ name: '' }), permissions: {} };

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
  ['', transfer, ana, undefined],
  ['', expense, undefined, undefined],
])('the user reads "%s"', (text, container, payer, beneficiary) => {
  expect(paidByText(container, { userId: 'ana', payer, beneficiary }, translate)).toBe(text);
});

test('only a money transfer without a name gets one', () => {
  expect(listItemName(transfer, translate)).toBe('Money transfer');
  expect(listItemName(expense, translate)).toBe('');
});
