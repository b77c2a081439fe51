import { useTranslation } from '@/localisation/useTranslation';
import { fractionalOf } from '@/state/transactions/shares';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import { useAppSettings } from '@/state/useAppSettings';
import { useAlert } from '@/ui/dialogs/useAlert';
import { useListTransaction } from '../state/ListTransactionProvider';
import { TRAction } from '../state/listTransactionReducer';
import { sharesOf } from '../state/scaffold';

const { Expense, Income, ListPayment } = GenericListTransactionType;

/** Points out the usual mistakes in a new expense or income. Resolves to whether there was none. */
export function useConfirmNewTransaction() {
  const { t } = useTranslation();
  const { showAlert, showAlertNoTranslation } = useAlert();
  const { appSettings, updateAppSettings } = useAppSettings();
  const { getScaffold, dispatchTransaction } = useListTransaction();

  return async () => {
    const { transaction, members } = getScaffold();
    if (!transaction || transaction.type === ListPayment) return true;

    if (fractionalOf(transaction) < 0) {
      await showAlert(`dialog.negative_${transaction.type}`, () =>
        dispatchTransaction({
          action: TRAction.Type,
          payload: transaction.type === Expense ? Income : Expense,
        }),
      );
      return false;
    }

    const participants = sharesOf({ transaction }).filter((share) => fractionalOf(share) > 0);
    const isOnlyPayer = participants.length === 1 && participants[0]?.id === transaction.payer_id;
    const hasOthers = members.length > 1;
    if (!isOnlyPayer || !hasOthers || appSettings.seenPayerEqualsParticipantAlert) return true;
    await showAlertNoTranslation(
      {
        title: t('dialog.payer_equals_participant.title'),
        body: t('dialog.payer_equals_participant.body'),
        onproceed: t('dialog.payer_equals_participant.cta'),
        cancel: t('general.ok'),
      },
      () => updateAppSettings({ seenPayerEqualsParticipantAlert: true }),
    );
    return false;
  };
}
