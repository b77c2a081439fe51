import { DEFAULT_CATEGORY_ID, DEFAULT_MONEY_TRANSFER_CATEGORY_ID } from '@/api/entities/categories';
import { ListItemState } from '@/api/entities/enumerations';
import type { ListItemContainer } from '@/api/records/listItems';
import { useTranslation } from '@/localisation/useTranslation';
import { listCurrentMemberSelector } from '@/members/selectors';
import { getPayableStatus, isPaidStatus } from '@/payables/model';
import { useAppSelector } from '@/state/hooks';
import { getListItem } from '@/state/transactions/listItemRecords';
import { getYourShareFractional } from '@/state/transactions/shares';
import { isRecurring } from '@/transactions/recurrence';
import { listItemName, paidByText, transferInRow } from './listItemTexts';
import {
  listItemContainerBeneficiaryMemberSelector,
  listItemContainerPayerMemberSelector,
} from './selectors';

/** What a row shows of a list item. */
export function useListItemListCell(container: ListItemContainer) {
  const { t } = useTranslation();
  const item = getListItem(container);
  const userId = useAppSelector((state) => state.user.id);
  const own = useAppSelector((state) => listCurrentMemberSelector(state, item.list_id, userId));
  const payer = useAppSelector((state) => listItemContainerPayerMemberSelector(state, container));
  const beneficiary = useAppSelector((state) =>
    listItemContainerBeneficiaryMemberSelector(state, container),
  );
  const isTransfer = 'list_payment' in container;
  const isPaid = isTransfer && isPaidStatus(getPayableStatus(transferInRow(container)));
  const isUnpaid = isTransfer && !isPaid;

  return {
    name: listItemName(container, t),
    paidBy: paidByText(container, { userId, payer, beneficiary }, t),
    /** Of the payer, like `avatar`. */
    userId: payer?.member.user_id ?? undefined,
    avatar: payer?.member.avatar,
    categoryId:
      item.category?.id ?? (isTransfer ? DEFAULT_MONEY_TRANSFER_CATEGORY_ID : DEFAULT_CATEGORY_ID),
    /** In the currency in which it was entered. */
    amount: item.source_amount ?? item.amount,
    /** In the list's currency. A transfer changes the balances only once it is paid. */
    share: isUnpaid
      ? null
      : getYourShareFractional(userId, container, own ?? undefined, payer, beneficiary),
    hasPicture: Boolean(item.image.image?.small),
    isPaid,
    isUnpaid,
    isDeleted: item.status === ListItemState.Deleted,
    isSettled: Boolean(item.settle_id),
    isRecurring: 'recurring_task' in item && isRecurring(item.recurring_task),
  };
}
