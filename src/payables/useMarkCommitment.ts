import { PayableState } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { isFormOpen } from '@/shell/routing/navigationRef';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch } from '@/state/hooks';
import { isPaidOrMarked } from './model';
import { markCommitmentThunk } from './thunks';

/** Marks a commitment and tells what the server made of it. Resolves to undefined on failure. */
export function useMarkCommitment() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { showSuccess, showFailure } = useNotificationToast();
  const showError = useFailureToast();
  const isInFront = useIsInFront();

  /** `useSuccessToast` would also tell it over a form, because the payments tab stays open beneath. */
  const tell = (text: string) => (isInFront() || !isFormOpen()) && showSuccess(text);

  return (id: string, state: 'paid' | 'unpaid') =>
    dispatch(markCommitmentThunk(id, state)).then((container) => {
      const commitment = container?.commitment;
      if (!commitment) showFailure(t('toasts.api_error.generic_error'));
      else if (isPaidOrMarked(commitment.state)) tell(t('toasts.transactions.marked_paid'));
      else if (commitment.state === PayableState.Unpaid) {
        tell(t('toasts.transactions.marked_unpaid'));
      }
      return commitment;
    }, showError);
}
