import { PayableState } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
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

  return (id: string, state: 'paid' | 'unpaid') =>
    dispatch(markCommitmentThunk(id, state)).then((container) => {
      const commitment = container?.commitment;
      if (!commitment) showFailure(t('toasts.api_error.generic_error'));
      else if (isPaidOrMarked(commitment.state)) showSuccess(t('toasts.transactions.marked_paid'));
      else if (commitment.state === PayableState.Unpaid) {
        showSuccess(t('toasts.transactions.marked_unpaid'));
      }
      return commitment;
    }, showError);
}
