import type { PushData, PushMessage } from '@/platform/services/push.web';
import { isOnListThunk } from '@/state/sync/recordThunks';
import { markPaymentsStale } from '@/state/sync/refreshPayments';
import type { AppDispatch } from '@/state/types';
import type { RouteData } from '../toasts/notification';
import { PNActionTypes, PNPayableType, type PNResourceTypes } from './messageTypes';

/** The route that a push message opens, or undefined if it has none. */
export async function getNotificationRoute(dispatch: AppDispatch, { data = {} }: PushMessage) {
  const { resource = '' } = data;
  const found = isKnown(resource) ? await ROUTES[resource](data, dispatch) : undefined;
  return found && isComplete(found.params) ? found : undefined;
}

/** Missing message fields become empty strings, and a screen can't open without its ids. */
const isComplete = (params: object = {}): boolean =>
  Object.values(params).every((value) =>
    typeof value === 'object' ? isComplete(value) : value !== '',
  );

type FindRoute = (
  data: PushData,
  dispatch: AppDispatch,
) => RouteData | undefined | Promise<RouteData | undefined>;

const ROUTES: Record<PNResourceTypes, FindRoute> = {
  payment_request: getPaymentRequestNotificationRoute,
  payment: getPaymentNotificationRoute,
  expense: getTransactionNotificationRoute,
  income: getTransactionNotificationRoute,
  recurring_task: getTransactionNotificationRoute,
  commitment: getSettlementNotificationRoute,
  settlement: getSettlementNotificationRoute,
  invitation: getInvitationNotificationRoute,
  personal_reminder: getPersonalReminderNotificationRoute,
  weekly_reminder: getWeeklyReminderNotificationRoute,
  member: getMemberNotificationRoute,
  single_payment_request: getSinglePaymentRequestRoute,
  url: () => undefined,
};

const isKnown = (resource: string): resource is PNResourceTypes => Object.hasOwn(ROUTES, resource);

function getPaymentRequestNotificationRoute({ payment_request_id = '' }: PushData): RouteData {
  return { route: 'PaymentRequestDetail', params: { paymentRequestId: payment_request_id } };
}

function getPaymentNotificationRoute(data: PushData): RouteData | undefined {
  const { payable_type, payable_id, list_id, settle_id } = data;
  if (!list_id || !payable_id) return undefined;
  if (payable_type === PNPayableType.ListPayment) return getTransactionNotificationRoute(data);
  if (payable_type !== PNPayableType.Commitment || !settle_id) return undefined;
  return commitmentRoute(list_id, settle_id, payable_id);
}

const TRANSACTION_ACTIONS: string[] = [
  PNActionTypes.Create,
  PNActionTypes.Update,
  PNActionTypes.ListItemCreate,
  PNActionTypes.Reminder,
];

function getTransactionNotificationRoute(data: PushData): RouteData | undefined {
  const { action = '', list_id: listId = '', expense_id, income_id, list_payment_id } = data;
  if (!TRANSACTION_ACTIONS.includes(action)) return undefined;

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

function getSettlementNotificationRoute(data: PushData): RouteData | undefined {
  const { action, list_id = '', settle_id = '', commitment_id } = data;
  if (action !== PNActionTypes.Create && action !== PNActionTypes.Update) return undefined;
  if (commitment_id) return commitmentRoute(list_id, settle_id, commitment_id);
  const params = { listId: list_id, settlementId: settle_id, page: 0, updateOnLoad: true };
  return { route: 'SettlementOverviewModal', params };
}

function getInvitationNotificationRoute(data: PushData): RouteData | undefined {
  const { action, list_id = '', invitation_token = '' } = data;
  if (action === PNActionTypes.Create) {
    return { route: 'JoinList', params: { listInviteToken: invitation_token } };
  }
  if (action === PNActionTypes.Accepted) return { route: 'List', params: { id: list_id } };
}

function getPersonalReminderNotificationRoute(data: PushData): RouteData | undefined {
  const { action, payment_method } = data;
  const isAboutAccount =
    action === PNActionTypes.VerifyBankAccount || action === PNActionTypes.CoupleBankAccount;
  if (!isAboutAccount) return undefined;
  if (payment_method === 'paypal') return { route: 'PayPal', params: undefined };
  if (payment_method === 'generic') return { route: 'PaymentMethods', params: undefined };
  return { route: 'FinancialAccountsModal', params: undefined };
}

function getWeeklyReminderNotificationRoute(data: PushData): RouteData | undefined {
  const { action, list_id, settle_id, commitment_id } = data;
  if (action !== PNActionTypes.UnpaidCommitments) return undefined;
  if (list_id && settle_id && commitment_id) {
    return commitmentRoute(list_id, settle_id, commitment_id);
  }
  return { route: 'SignedIn', params: { screen: 'Payment' } };
}

async function getMemberNotificationRoute(
  { action, list_id = '' }: PushData,
  dispatch: AppDispatch,
): Promise<RouteData | undefined> {
  if (action !== PNActionTypes.Delete || !list_id) return undefined;
  // The removed member may be the current user, who then can't open the list.
  const isOnList = await dispatch(isOnListThunk(list_id));
  return isOnList ? { route: 'List', params: { id: list_id } } : undefined;
}

function getSinglePaymentRequestRoute(
  { single_payment_request_id, single_payable_id }: PushData,
  dispatch: AppDispatch,
): RouteData | undefined {
  dispatch(markPaymentsStale());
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
