/*
 * Turns the values of the payment form into one of three outcomes: a payment screen, a payment
 * request or a transfer marked as paid. Each handler runs inside `submit`, which checks the amount
 * first and handles a settlement that got in between. The values then become a transfer in the
 * list's currency. Paying only hands that transfer on to the next screen, while the other two
 * create it through `send`, which keeps one id across retries.
 */
import { StackActions } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { dateToShortIsoString } from '@/api/dates';
import { exchangeFractional } from '@/api/exchangeFractional';
import type { ListPaymentAttributes } from '@/api/records/listItemBodies';
import type { List } from '@/api/records/lists';
import { reportUnexpected } from '@/api/reportUnexpected';
import { truncateNickname } from '@/api/truncateNickname';
import { getListInfoThunk } from '@/lists/thunks';
import { useTranslation } from '@/localisation/useTranslation';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import { useFormat } from '@/money/format/useFormat';
import { uuid } from '@/platform/device/random';
import { getListBalancesThunk } from '@/settlement/thunks';
import { isFormOpen } from '@/shell/routing/navigationRef';
import { onceInFront } from '@/shell/routing/onceInFront';
import type { AppParams } from '@/shell/routing/screenParams';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import type { AppThunk } from '@/state/types';
import { useIsOpen } from '@/state/useIsOpen';
import { getExchangeRateThunk } from '@/transactions/exchangeRates';
import { validateAmount } from '@/transactions/validateAmount';
import { useAlert } from '@/ui/dialogs/useAlert';
import type { PaymentForm, PaymentValues } from '../form/usePaymentForm';
import { SettledMeanwhileError } from '../listPayments';
import { usePaymentDialog } from '../usePaymentDialog';
import { usePaymentMethodSheet } from '../usePaymentMethodSheet';
import {
  forgetShownTransferThunk,
  forgetTransferThunk,
  logNewTransfer,
  markTransferAsPaidThunk,
  requestTransferThunk,
  transferIdThunk,
} from './thunks';
import type { MemberPayment } from './useMemberPayment';

/** Without its id. */
type Transfer = Omit<ListPaymentAttributes, 'id'>;

/** What the form's buttons do. With `isRequest`, the other member is the one who pays. */
export function useMemberPaymentActions(
  form: PaymentForm,
  { list, own, other }: MemberPayment,
  isRequest: boolean,
) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const dispatch = useAppDispatch();
  const navigation = useAppNavigation();
  const { showAlert } = useAlert();
  const { showFailure } = useNotificationToast();
  const showSuccess = useSuccessToast();
  const { paymentMethodSheet, choosePaymentMethod } = usePaymentMethodSheet();
  const { isLoading, checkPaymentMethod, checkPaymentMethodsForCurrentUser } = usePaymentDialog();

  // As it was when the form opened. If it has been settled since, nothing that was typed here holds.
  const [openedList, setOpenedList] = useState(list);
  // Stays the same for as long as the form is mounted, so a second try from it keeps its transfer
  // id even if the amount was changed in between.
  const [formId] = useState(uuid);
  const userId = useAppSelector(({ user }) => user.id);
  useEffect(() => {
    dispatch(forgetShownTransferThunk());
    const refresh = async () => {
      const fresh = await dispatch(getListInfoThunk(list.id, userId));
      // The form's balances and its suggested amount may also be from before a settlement.
      await dispatch(getListBalancesThunk(list.id));
      // Set last, so that a newer settles count is never combined with balances from before it. If
      // either request fails, the list stays as it was when the form opened and the failure is
      // only reported.
      setOpenedList(fresh.list);
    };
    refresh().catch(reportUnexpected);
  }, [dispatch, list.id, userId]);

  const isOpen = useIsOpen();
  const isInFront = useIsInFront();
  const [isSending, setIsSending] = useState(false);
  const target = findByIsoOrDefault(list.currency);
  const tooSmall = t('signed_in.expenses.amount_min', {
    minAmount: formatAmount({ fractional: target.smallest_denomination, currency: list.currency }),
  });

  // Replaces the form instead of pushing on top of it, so going back doesn't lead to a form that
  // has already done its work.
  const leaveFor = <Name extends keyof AppParams>(name: Name, params: AppParams[Name]) =>
    onceInFront(navigation, () => navigation.dispatch(StackActions.replace(name, params)));

  const submit = (action: (values: PaymentValues) => Promise<unknown>) =>
    form.handleSubmit(async (values) => {
      const { fractional, currency } = values;
      // The check for a negative amount only counts if `validateAmount` has no objection: -500
      // without a message from there gets `tooSmall`.
      const message =
        validateAmount(
          { t, formatAmount },
          fractional,
          findByIsoOrDefault(currency),
          GenericListTransactionType.ListPayment,
        ) ?? (fractional < 0 ? tooSmall : undefined);
      if (message) return form.setError('fractional', { type: 'value', message });
      try {
        await action(values);
      } catch (error) {
        // Only a settlement is dealt with here. Other errors go on to whoever called the handler,
        // and the form stays where it is.
        if (!(error instanceof SettledMeanwhileError)) throw error;
        showFailure(t('toasts.lists.settle_list'));
        leaveFor('SettlementOverview', error.settlement);
      }
    });

  /** From here on, leaving the form takes nothing back. Undefined if it was closed before. */
  async function send<Result>(
    makeThunk: (list: List, transfer: ListPaymentAttributes) => AppThunk<Promise<Result>>,
    { fractional, currency, description = '' }: PaymentValues,
    transfer: Transfer,
  ) {
    // The exchange rate was awaited before this, so the form may have been closed in the meantime.
    // Nothing has been created yet at this point.
    if (!isOpen()) return undefined;
    setIsSending(true);
    // Only what the user chose, not the exchange rate or the date. If a try at a rate of 1.08
    // fails and the form is opened anew, the same amount at 1.09 still counts as a retry and gets
    // the same id.
    const inputs = [isRequest, other.id, fractional, currency, description];
    // Has to come before the request: the id is then already in the settings if the request fails,
    // and the next try finds it there.
    const id = dispatch(transferIdThunk(formId, list.id, inputs));
    // The buttons are released after a failure too. The error then skips the rest of this
    // function, so the id is kept for a retry.
    const sent = await dispatch(makeThunk(openedList, { id, ...transfer })).finally(() =>
      setIsSending(false),
    );
    // `useSuccessToast` is silent if another form is open by now. The id is then kept, so that the same
    // press in that form shows this transfer and doesn't make a second one.
    if (isOpen() || !isFormOpen()) dispatch(forgetTransferThunk(id));
    return sent;
  }

  /** Undefined, after an alert, if there is no exchange rate. */
  async function toTransfer(values: PaymentValues): Promise<Transfer | undefined> {
    const { fractional, currency, description = '' } = values;
    const rate = await dispatch(getExchangeRateThunk(currency, list.currency));
    // A negative rate stands for a missing one. The alert is left out if the user has moved on to
    // another screen by now.
    if (rate < 0) {
      if (isInFront()) showAlert('dialog.network_error');
      return undefined;
    }
    // `source_amount` keeps the currency that was typed, `amount` is the same sum in the list's
    // currency. For a request the two members swap roles: `other` pays and `own` receives.
    return {
      name: description,
      payer_id: isRequest ? other.id : own.id,
      beneficiary_id: isRequest ? own.id : other.id,
      source_amount: { fractional, currency },
      amount: {
        fractional: exchangeFractional(fractional, findByIsoOrDefault(currency), target, rate),
        currency: list.currency,
      },
      exchange_rate: rate,
      payed_on: dateToShortIsoString(new Date()),
    };
  }

  /** Also refuses an amount of which too little is left in the list's currency. */
  async function toPayableTransfer(values: PaymentValues) {
    const transfer = await toTransfer(values);
    // A missing transfer passes through, as its alert has been dealt with. With a smallest
    // denomination of 5, a converted amount of 5 is accepted and 3 gets the error, although the
    // typed amount was valid in its own currency.
    if (!transfer || transfer.amount.fractional >= target.smallest_denomination) return transfer;
    form.setError('fractional', { type: 'exchange', message: tooSmall });
    return undefined;
  }

  async function chooseMethodAndPay(transfer: Transfer) {
    Keyboard.dismiss();
    const screen = await choosePaymentMethod(t('signed_in.payments.choose_method'));
    // Without a choice the form simply stays open with its values.
    if (!screen) return;

    const { source_amount, amount } = transfer;
    const name = truncateNickname(other.nickname);
    const payee = { userId: other.user_id ?? '', name, amount: source_amount };
    if (!(await checkPaymentMethod(screen, payee, () => leaveFor('PayPal', undefined)))) return;
    // Nothing has been created so far; the next screen gets the whole transfer as parameters, with
    // a new id that `transferIdThunk` doesn't know. The settles count is taken from `openedList`,
    // so it belongs to the state the user's input was based on.
    leaveFor('Payment', {
      screen,
      params: {
        id: uuid(),
        listId: list.id,
        settlesCount: openedList.settles_count,
        payerMemberId: transfer.payer_id,
        beneficiaryMemberId: transfer.beneficiary_id,
        description: transfer.name,
        sourceFractional: source_amount.fractional,
        sourceCurrency: source_amount.currency,
        targetFractional: amount.fractional,
        targetCurrency: amount.currency,
        exchangeRate: transfer.exchange_rate,
        ...form.opening,
      },
    });
  }

  const pay = submit(async (values) => {
    const transfer = await toPayableTransfer(values);
    // Not awaited: the buttons aren't busy while the sheet is open.
    if (transfer && isInFront()) chooseMethodAndPay(transfer);
  });

  const request = submit(async (values) => {
    const connect = () => leaveFor('PaymentMethods', undefined);
    // The payment methods come first: if that check fails, no exchange rate is fetched and nothing
    // is sent.
    const transfer =
      (await checkPaymentMethodsForCurrentUser(connect)) && (await toTransfer(values));
    if (!transfer) return;
    const sent = await send(requestTransferThunk, values, transfer);
    if (!sent) return;
    const { id, payer_name } = sent.payment_request;
    leaveFor('PaymentRequestDetail', { paymentRequestId: id });
    // A member without a user id gets no message about a sent request, but the request exists and
    // its detail screen opens all the same.
    if (other.user_id) {
      showSuccess(t('signed_in.payment_request.request_sent_to', { payer: payer_name }));
    }
  });

  const markAsPaid = submit(async (values) => {
    const transfer = await toPayableTransfer(values);
    if (!transfer) return;
    const marked = await send(markTransferAsPaidThunk, values, transfer);
    if (!marked) return;
    showSuccess(t('toasts.transactions.money_transfer_created'));
    // `requestTransferThunk` logs its transfer itself, `markTransferAsPaidThunk` doesn't, so it is
    // done here, and only if the user is the one who paid.
    if (!isRequest) dispatch(logNewTransfer(marked));
    // The thunk has already passed the new transfer to the store, before this screen is asked to
    // show it by its id.
    leaveFor('Transaction', {
      listId: marked.list_id,
      screen: 'ListPaymentTransaction',
      params: { listPaymentId: marked.id },
    });
  });

  // `isSending` covers only the time in `send`, not the fetching of the exchange rate before it.
  return { pay, request, markAsPaid, isChecking: isLoading, isSending, paymentMethodSheet };
}
