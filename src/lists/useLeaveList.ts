import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { getCurrentListMemberThunk, leaveListThunk } from '@/members/thunks';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { selectMyListBalanceByListId } from '@/state/slices/myBalances';
import type { ActionSheetContent } from '@/ui/dialogs/ActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';

/** Leaves a list after a confirmation, with an extra warning if the balance is not zero. */
export function useLeaveList(showActionSheet: (content: ActionSheetContent) => void) {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const { showSuccess } = useNotificationToast();
  const userId = useAppSelector(({ user }) => user.id);

  const showNetworkError = () => showAlert('dialog.network_error');
  const handleFailure = (error: unknown) => {
    reportUnexpected(error);
    showNetworkError();
  };

  const settle = (listId: string) =>
    dispatch(getCurrentListMemberThunk(listId, userId)).then(
      ({ member }) => navigation.navigate('MemberProfile', { memberId: member.id, listId }),
      handleFailure,
    );

  const leave = (listId: string, listName: string, anonymise: boolean) =>
    dispatch(leaveListThunk(listId, userId, anonymise)).then(
      () => showSuccess(t('toasts.lists.leave_list', { listName })),
      handleFailure,
    );

  const confirm = (...list: Parameters<typeof leave>) =>
    showAlert('dialog.leave_list', () => leave(...list), undefined, true);

  return (listId: string, listName: string) => {
    const balance = dispatch((_dispatch, getState) =>
      selectMyListBalanceByListId(getState(), listId),
    );
    if (!balance) return showNetworkError();
    if (balance.balance.amount.fractional === 0) return confirm(listId, listName, false);

    showActionSheet({
      title: t('signed_in.list.leave.sheet.title'),
      message: t('signed_in.list.leave.sheet.description'),
      options: [
        { text: t('signed_in.list.leave.sheet.option_0'), onPress: () => settle(listId) },
        {
          text: t('signed_in.list.leave.sheet.option_1'),
          isDestructive: true,
          onPress: () => confirm(listId, listName, true),
        },
      ],
    });
  };
}
