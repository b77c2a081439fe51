import type { PushData } from '@/platform/services/push.web';
import { getNotificationRoute } from './notificationRoute';

const isOnEveryList = async () => true;

const ids = { list_id: 'l', settle_id: 's' };

const expense = { expenseId: 'e', updateOnLoad: true };
const toExpense = { screen: 'ExpenseTransaction', params: expense, listId: 'l' };
const payment = { listPaymentId: 'p', updateOnLoad: true };
const toPayment = { screen: 'ListPaymentTransaction', params: payment, listId: 'l' };
const commitment = { listId: 'l', settleId: 's', commitmentId: 'c', page: 0 };

test.each<[string, PushData, string, object | undefined]>([
  [
    'a payment request',
    { resource: 'payment_request', payment_request_id: 'r' },
    'PaymentRequestDetail',
    { paymentRequestId: 'r' },
  ],
  [
    'a paid commitment',
    { ...ids, resource: 'payment', payable_type: 'commitment', payable_id: 'c' },
    'CommitmentDetail',
    commitment,
  ],
  [
    'a paid transfer',
    {
      ...ids,
      resource: 'payment',
      action: 'update',
      payable_type: 'list_payment',
      payable_id: 'x',
      list_payment_id: 'p',
    },
    'Transaction',
    toPayment,
  ],
  [
    'an expense that also has an income_id',
    { ...ids, resource: 'expense', action: 'reminder', expense_id: 'e', income_id: 'i' },
    'Transaction',
    toExpense,
  ],
  [
    'a recurring income',
    { ...ids, resource: 'recurring_task', action: 'create', expense_id: '', income_id: 'i' },
    'Transaction',
    { screen: 'IncomeTransaction', params: { incomeId: 'i', updateOnLoad: true }, listId: 'l' },
  ],
  [
    'a commitment of a settlement',
    { ...ids, resource: 'settlement', action: 'create', commitment_id: 'c' },
    'CommitmentDetail',
    commitment,
  ],
  [
    'a settlement',
    { ...ids, resource: 'settlement', action: 'update' },
    'SettlementOverviewModal',
    { listId: 'l', settlementId: 's', page: 0, updateOnLoad: true },
  ],
  [
    'an invitation',
    { resource: 'invitation', action: 'create', invitation_token: 't' },
    'JoinList',
    { listInviteToken: 't' },
  ],
  [
    'an accepted invitation',
    { ...ids, resource: 'invitation', action: 'accepted' },
    'List',
    { id: 'l' },
  ],
  [
    'a reminder to verify a bank account',
    { resource: 'personal_reminder', action: 'verify_bank_account' },
    'FinancialAccountsModal',
    undefined,
  ],
  [
    'a reminder to connect PayPal',
    { resource: 'personal_reminder', action: 'couple_bank_account', payment_method: 'paypal' },
    'PayPal',
    undefined,
  ],
  [
    'an open commitment',
    { ...ids, resource: 'weekly_reminder', action: 'unpaid_commitments', commitment_id: 'c' },
    'CommitmentDetail',
    commitment,
  ],
  [
    'several open commitments',
    { ...ids, resource: 'weekly_reminder', action: 'unpaid_commitments' },
    'SignedIn',
    { screen: 'Payment' },
  ],
  ['a removed member', { ...ids, resource: 'member', action: 'delete' }, 'List', { id: 'l' }],
  [
    'a share of a single payment request',
    {
      resource: 'single_payment_request',
      single_payment_request_id: 'r',
      single_payable_id: 'p',
    },
    'SinglePaymentRequest',
    {
      screen: 'SinglePaymentRequestDetail',
      params: { singlePaymentRequestId: 'r', singlePayableId: 'p' },
    },
  ],
])('%s opens its screen', async (_, data, route, params) => {
  expect(await getNotificationRoute(isOnEveryList, { data })).toEqual({ route, params });
});

test.each<[string, PushData]>([
  ['a deleted expense', { ...ids, resource: 'expense', action: 'delete', expense_id: 'e' }],
  [
    'a payment without payable_type',
    { ...ids, resource: 'payment', action: 'create', payable_id: 'c' },
  ],
  ['a payment request without id', { resource: 'payment_request' }],
  ['an expense without list_id', { resource: 'expense', action: 'create', expense_id: 'e' }],
  ['a single payment request without id', { resource: 'single_payment_request' }],
  ['a URL', { resource: 'url', action: 'open', url: 'https://example.com' }],
  ['a message of an unknown kind', { resource: 'poll', list_id: 'l' }],
  ['a message without data', {}],
])('%s has no screen', async (_, data) => {
  expect(await getNotificationRoute(isOnEveryList, { data })).toBeUndefined();
});
