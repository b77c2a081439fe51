import type { PushData } from '@/platform/push.web';
import type { RouteData } from '../toasts/notification';

/** The screen that a push message is about, if it has one. A missing field counts as empty. */
export function getNotificationRoute(data: PushData): RouteData | undefined {
  const { resource, action, list_id = '', payment_request_id = '', invitation_token = '' } = data;

  switch (resource) {
    case 'payment_request':
      return { route: 'PaymentRequestDetail', params: { paymentRequestId: payment_request_id } };
    case 'payment':
      return getPaymentRoute(data);
    case 'expense':
    case 'income':
    case 'recurring_task':
      return getTransactionRoute(data);
    case 'commitment':
    case 'settlement':
      return getSettlementRoute(data);
    case 'invitation':
      if (action === 'create') {
        return { route: 'JoinList', params: { listInviteToken: invitation_token } };
      }
      return action === 'accepted' ? { route: 'List', params: { id: list_id } } : undefined;
    case 'personal_reminder':
      return getPersonalReminderRoute(data);
    case 'weekly_reminder':
      return getWeeklyReminderRoute(data);
    case 'member':
      return action === 'delete' ? { route: 'List', params: { id: list_id } } : undefined;
    case 'single_payment_request':
      return getSinglePaymentRequestRoute(data);
  }
}

function getPaymentRoute(data: PushData): RouteData | undefined {
  const { payable_type, payable_id, list_id, settle_id } = data;
  if (!list_id || !payable_id) return undefined;
  if (payable_type === 'list_payment') return getTransactionRoute(data);
  if (payable_type !== 'commitment' || !settle_id) return undefined;
  return commitmentRoute(list_id, settle_id, payable_id);
}

function getTransactionRoute(data: PushData): RouteData | undefined {
  const { action = '', list_id: listId = '', expense_id, income_id, list_payment_id } = data;
  if (!['create', 'update', 'list_item_create', 'reminder'].includes(action)) return undefined;

  if (expense_id) {
    const params = { expenseId: expense_id, updateOnLoad: true };
    return { route: 'Transaction', params: { screen: 'ExpenseTransaction', params, listId } };
  }
  if (income_id) {
    const params = { incomeId: income_id, updateOnLoad: true };
    return { route: 'Transaction', params: { screen: 'IncomeTransaction', params, listId } };
  }
  if (list_payment_id) {
    const params = { listPaymentId: list_payment_id, updateOnLoad: true };
    return { route: 'Transaction', params: { screen: 'ListPaymentTransaction', params, listId } };
  }
}

function getSettlementRoute(data: PushData): RouteData | undefined {
  const { action, list_id = '', settle_id = '', commitment_id } = data;
  if (action !== 'create' && action !== 'update') return undefined;
  if (commitment_id) return commitmentRoute(list_id, settle_id, commitment_id);
  const params = { listId: list_id, settlementId: settle_id, page: 0, updateOnLoad: true };
  return { route: 'SettlementOverviewModal', params };
}

function getPersonalReminderRoute({ action, payment_method }: PushData): RouteData | undefined {
  if (action !== 'verify_bank_account' && action !== 'couple_bank_account') return undefined;
  if (payment_method === 'paypal') return { route: 'PayPal', params: undefined };
  if (payment_method === 'generic') return { route: 'PaymentMethods', params: undefined };
  return { route: 'FinancialAccountsModal', params: undefined };
}

function getWeeklyReminderRoute(data: PushData): RouteData | undefined {
  const { action, list_id, settle_id, commitment_id } = data;
  if (action !== 'unpaid_commitments') return undefined;
  if (list_id && settle_id && commitment_id) {
    return commitmentRoute(list_id, settle_id, commitment_id);
  }
  return { route: 'SignedIn', params: { screen: 'Payment' } };
}

function getSinglePaymentRequestRoute(data: PushData): RouteData | undefined {
  const { single_payment_request_id, single_payable_id } = data;
  if (!single_payment_request_id) return undefined;
  const params = {
    singlePaymentRequestId: single_payment_request_id,
    ...(single_payable_id && { singlePayableId: single_payable_id }),
  };
  return {
    route: 'SinglePaymentRequest',
    params: { screen: 'SinglePaymentRequestDetail', params },
  };
}

const commitmentRoute = (listId: string, settleId: string, commitmentId: string): RouteData => ({
  route: 'CommitmentDetail',
  params: { listId, settleId, commitmentId, page: 0 },
});
