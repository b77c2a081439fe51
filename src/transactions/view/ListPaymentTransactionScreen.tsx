import { StyleSheet, View } from 'react-native';
import { ListItemState, PayableState } from '@/api/entities/enumerations';
import { reportUnexpected } from '@/api/reportUnexpected';
import { getListInfoThunk } from '@/lists/thunks';
import { useTranslation } from '@/localisation/useTranslation';
import { getPayableStatus } from '@/payables/model';
import { PayableAvatars } from '@/payables/parts/PayableAvatars';
import { PayableDescription } from '@/payables/parts/PayableDescription';
import { PayablePage } from '@/payables/parts/PayablePage';
import { PayableStatus } from '@/payables/parts/PayableStatus';
import { selectListPaymentItemById } from '@/payables/selectors';
import { getPaymentRequestThunk } from '@/payables/thunks';
import { useEffectivePayment } from '@/payables/useEffectivePayment';
import { usePayableRefresh } from '@/payables/useFreshPayable';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForList, syncKeyForPayable } from '@/state/sync/syncKeys';
import { getListItemACL } from '@/state/transactions/listItemACL';
import {
  isListPaymentListItemContainer,
  isQueueListItemContainer,
} from '@/state/transactions/listItemRecords';
import { GenericListTransactionType } from '@/state/transactions/transactionType';
import { Button, ButtonVariant } from '@/ui/Button';
import { useListTransaction } from '../editor/state/ListTransactionProvider';
import { useDeleteTransaction } from '../editor/useDeleteTransaction';
import { getListPaymentListItemContainerThunk as getTransferThunk } from '../thunks';
import { DeletedMemberNote } from './DeletedMemberNote';
import { useEditButton } from './useEditButton';
import { useOpenedListItem } from './useOpenedListItem';

/** A money transfer between two members, and the payment that was made for it. */
export function ListPaymentTransactionScreen({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'ListPaymentTransaction'>) {
  const { listPaymentId, paymentRequestId, updateOnLoad } = route.params;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const userId = useAppSelector(({ user }) => user.id);
  const navigatorListId = useListTransaction().listId;
  // A link may name no list, or the wrong one.
  const listId =
    useAppSelector((state) => selectListPaymentItemById(state, listPaymentId))?.list_payment
      .list_id ?? navigatorListId;

  const { item, page } = useOpenedListItem(listId, listPaymentId, getTransferThunk, updateOnLoad);
  const container = isListPaymentListItemContainer(item) ? item : undefined;
  const transfer = container?.list_payment;

  usePayableRefresh([syncKeyForPayable(listPaymentId), syncKeyForList(listId)], async (options) => {
    if (isQueueListItemContainer(item)) return;
    await Promise.all([
      // Somebody who has left the list still follows what they pay or receive.
      listId && dispatch(getListInfoThunk(listId, userId)).catch(reportUnexpected),
      dispatch(getTransferThunk(listPaymentId, options)),
    ]);
  });
  const effectivePayment = useEffectivePayment(transfer, route.params, () =>
    Promise.all([
      paymentRequestId && dispatch(getPaymentRequestThunk(paymentRequestId)),
      dispatch(getTransferThunk(listPaymentId)),
    ]),
  );

  const rights = container && getListItemACL(container);
  useEditButton(rights?.canEdit, () => navigation.navigate('EditTransaction', { listPaymentId }));

  const { isDeleting, askToDelete } = useDeleteTransaction(
    container,
    GenericListTransactionType.ListPayment,
  );

  if (!container || !transfer) return <PayablePage {...page} />;

  const isLocked = !rights?.canEdit && !rights?.canDelete;
  const isEditable =
    transfer.state === PayableState.Unpaid || transfer.state === PayableState.Marked;
  // The server doesn't say why a transfer is locked, so the other reasons are ruled out.
  const hasDeletedMember =
    isLocked && isEditable && !transfer.settle_id && transfer.status !== ListItemState.Deleted;
  const kind = transfer.state === PayableState.Marked ? 'money_transfer' : 'list_payment';
  return (
    <PayablePage>
      <PayableAvatars payableItem={container} />
      <PayableDescription payableItem={container} effectivePayment={effectivePayment} />
      <PayableStatus
        effectivePayment={effectivePayment}
        status={getPayableStatus(container, { payment: effectivePayment })}
        payableState={transfer.state}
        markedAsPaidAt={transfer.marked_as_paid_at}
        amount={transfer.amount}
        beneficiaryName={transfer.beneficiary_name}
        originalPayerId={transfer.payer?.user?.id}
        grayscale={Boolean(transfer.settle_id)}
      />
      {hasDeletedMember && <DeletedMemberNote kind={t(`signed_in.payment.${kind}`)} />}
      {rights?.canDelete && !rights.canEdit && !effectivePayment.isCovered && (
        <View style={styles.button}>
          <Button variant={ButtonVariant.Destructive} loading={isDeleting} onPress={askToDelete}>
            {t('general.delete')}
          </Button>
        </View>
      )}
    </PayablePage>
  );
}

const styles = StyleSheet.create({
  button: { flexGrow: 1, justifyContent: 'flex-end', paddingTop: 24 },
});
