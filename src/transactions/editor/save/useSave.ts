import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { ApiError, isRefusal, ZelvantoError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { failureText } from '@/lists/failureText';
import { failureKey } from '@/localisation/failureKey';
import { useTranslation } from '@/localisation/useTranslation';
import { deliverTypedAmounts } from '@/money/calculator/typedAmounts';
import { useFormat } from '@/money/format/useFormat';
import { canStore } from '@/platform/storage/canStore';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch } from '@/state/hooks';
import { upsertListSettings } from '@/state/slices/listSettings';
import type { GenericListTransactionType } from '@/state/transactions/transactionType';
import { useIsOpen } from '@/state/useIsOpen';
import { useLock } from '@/state/useLock';
import { getExchangeRateThunk, getStoredExchangeRateThunk } from '../../exchangeRates';
import { transactionFromScaffold } from '../../transactionFromScaffold';
import { useListTransaction } from '../state/ListTransactionProvider';
import { TRAction } from '../state/listTransactionReducer';
import type { LoadedScaffold, TransactionErrors } from '../state/scaffold';
import {
  type PictureChange,
  type SavedTo,
  saveChangeThunk,
  saveNewTransactionThunk,
} from './saveThunks';
import { validateTransaction } from './validateTransaction';

type SaveOptions = {
  kind: 'create' | 'edit';
  picture: PictureChange;
  /** Runs before the validation. False ends the attempt. */
  confirm?: () => Promise<boolean>;
  /** Refetches the list: its currency or its members may have changed since it was fetched. */
  onRefused: () => void;
  /** Must close the screen: `isSaving` stays true, so that it can't be saved again meanwhile. */
  onSaved: (type: GenericListTransactionType, savedTo: SavedTo) => void;
};

/** What the editor's Save button does. A failure leaves the form as it is, with a message. */
export function useSave({ kind, picture, confirm, onRefused, onSaved }: SaveOptions) {
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { showFailure } = useNotificationToast();
  const dispatch = useAppDispatch();
  const { listId, getScaffold, dispatchTransaction } = useListTransaction();
  const [isSaving, setIsSaving] = useState(false);
  const isOpen = useIsOpen();

  function showErrors(errors: TransactionErrors): undefined {
    dispatchTransaction({ action: TRAction.Error, payload: errors });
  }

  async function showRefusal(error: unknown): Promise<undefined> {
    reportUnexpected(error);
    if (isRefusal(error)) onRefused();
    if (error instanceof ZelvantoError) {
      dispatchTransaction({ action: TRAction.ZelvantoError, payload: error });
      // The user may have left during the save, and then doesn't see the form.
      if (!navigation.isFocused()) showFailure(error.message);
    } else if (error instanceof ApiError) {
      // A new transaction is refused for its list.
      showFailure(kind === 'create' ? failureText(error, t) : t(failureKey(error)));
    } else {
      showFailure(t((await canStore()) ? 'toasts.error' : 'errors.not_stored'));
    }
  }

  function finishTyping() {
    Keyboard.dismiss();
    deliverTypedAmounts();
    // The field trims its text on blur, but on phones that event comes after the save has begun.
    const name = getScaffold().transaction?.name ?? '';
    dispatchTransaction({ action: TRAction.Description, payload: name.trim() });
  }

  async function submit(scaffold: LoadedScaffold) {
    const source = scaffold.sourceCurrency.iso_code;
    const targetCurrency = scaffold.targetCurrency.iso_code;
    const { amount: stored, exchange_rate } = scaffold.transaction;
    const rememberCurrency = upsertListSettings({ listId, lastUsedCurrency: source });
    if (kind === 'create') dispatch(rememberCurrency);

    // A new one is converted again when it is sent, so any rate will do to have it on the disk at once.
    const getRate = kind === 'create' ? getStoredExchangeRateThunk : getExchangeRateThunk;
    // The list may have got another currency since the rate was stored.
    const rate =
      (stored?.currency === targetCurrency && exchange_rate) ||
      (await dispatch(getRate(source, targetCurrency)));
    if (rate < 0) return showErrors({ amount: t('dialog.no_exchange_rate.body') });
    const request = transactionFromScaffold(scaffold, rate);
    if (request.amount.fractional === 0) {
      const amount = t('signed_in.expenses.amount_conversion_too_little', { targetCurrency });
      return showErrors({ amount });
    }

    if (kind === 'create') return dispatch(saveNewTransactionThunk(request, picture, isOpen));
    dispatch(rememberCurrency);
    return dispatch(saveChangeThunk(request, picture, scaffold.stored, isOpen));
  }

  const save = useLock(async () => {
    finishTyping();
    if (confirm && !(await confirm())) return;
    const scaffold = getScaffold() as LoadedScaffold;
    const errors = validateTransaction({ t, formatAmount }, kind, scaffold);
    if (errors) return showErrors(errors);

    setIsSaving(true);
    const savedTo = await submit(scaffold).catch(showRefusal);
    if (!savedTo) return setIsSaving(false);
    dispatchTransaction({ action: TRAction.Saved });
    onSaved(scaffold.transaction.type, savedTo);
  });

  return { save, isSaving };
}
