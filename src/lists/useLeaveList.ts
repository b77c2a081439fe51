import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { getCurrentListMemberThunk, leaveListThunk } from '@/members/thunks';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { selectMyListBalanceByListId } from '@/state/slices/myBalances';
import { useMutation } from '@/state/useMutation';
import type { ActionSheetContent } from '@/ui/dialogs/ActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';

type Options = {
  onLeft?: () => void;
  /** Replaces the network error alert. */
  onFailure?: () => void;
};

/** Leaves a list after a confirmation, with an extra warning if the balance is not zero. */
export function useLeaveList(
  showActionSheet: (content: ActionSheetContent) => void,
  { onLeft, onFailure }: Options = {},
) {
  const { t } = useTranslation();
  const navigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const { showAlert } = useAlert();
  const { showSuccess } = useNotificationToast();
  const userId = useAppSelector(({ user }) => user.id);
  const [sendLeave, { loading }] = useMutation(leaveListThunk);

  const showFailure = onFailure ?? (() => showAlert('dialog.network_error'));
  const handleFailure = (error: unknown) => {
    reportUnexpected(error);
    showFailure();
  };

  const settle = (listId: string) =>
    dispatch(getCurrentListMemberThunk(listId, userId)).then(
      ({ member }) => navigation.navigate('MemberProfile', { memberId: member.id, listId }),
      handleFailure,
    );

  const leave = (listId: string, listName: string, anonymise: boolean) =>
    sendLeave(listId, userId, anonymise).then(() => {
      onLeft?.();
      showSuccess(t('toasts.lists.leave_list', { listName }));
    }, handleFailure);

  const confirm = (...list: Parameters<typeof leave>) =>
    showAlert('dialog.leave_list', () => leave(...list), undefined, true);

  function askToLeave(listId: string, listName: string, isSettled: boolean) {
    if (isSettled) return confirm(listId, listName, false);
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
  }

  /** `askToLeave` with the user's balance from the store. */
  function leaveList(listId: string, listName: string) {
    const stored = dispatch((_dispatch, getState) =>
      selectMyListBalanceByListId(getState(), listId),
    );
    if (!stored) return showFailure();
    return askToLeave(listId, listName, stored.balance.amount.fractional === 0);
  }

  return { leaveList, askToLeave, isLeaving: loading };
}
