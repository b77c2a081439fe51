import { UnauthorizedError } from '@/api/errors';
import type { ListMember } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { getCurrentListMemberThunk, leaveListThunk } from '@/members/thunks';
import { closeList } from '@/shell/routing/navigationRef';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppSelector } from '@/state/hooks';
import { useMutation } from '@/state/useMutation';
import type { ActionSheetContent } from '@/ui/dialogs/ActionSheet';
import { useAlert } from '@/ui/dialogs/useAlert';

type Options = {
  /** Called once the list and its settings have closed. */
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
  const isInFront = useIsInFront();
  const { showAlert } = useAlert();
  const { showSuccess } = useNotificationToast();
  const userId = useAppSelector(({ user }) => user.id);
  const [fetchOwnMember, { loading: isFetching }] = useMutation(getCurrentListMemberThunk);
  const [sendLeave, { loading: isSending }] = useMutation(leaveListThunk);

  const handleFailure = (error: unknown) => {
    reportUnexpected(error);
    if (onFailure) onFailure();
    else showAlert('dialog.network_error');
  };

  const leave = (listId: string, listName: string, anonymise: boolean) =>
    sendLeave(listId, userId, anonymise).then(() => {
      closeList(listId);
      onLeft?.();
      showSuccess(t('toasts.lists.leave_list', { listName }));
    }, handleFailure);

  const confirm = (...list: Parameters<typeof leave>) =>
    showAlert('dialog.leave_list', () => leave(...list), undefined, true);

  function warn({ id: memberId, list_id: listId }: ListMember, listName: string) {
    const title = t('signed_in.list.leave.sheet.title');
    showActionSheet({
      label: title,
      title,
      message: t('signed_in.list.leave.sheet.description'),
      options: [
        {
          text: t('signed_in.list.leave.sheet.option_0'),
          onPress: () => navigation.navigate('MemberProfile', { memberId, listId }),
        },
        {
          text: t('signed_in.list.leave.sheet.option_1'),
          isDestructive: true,
          onPress: () => confirm(listId, listName, true),
        },
      ],
    });
  }

  // Others may have changed the user's balance since it was stored, for example by settling.
  const leaveList = (listId: string, listName: string) =>
    !isFetching &&
    fetchOwnMember(listId, userId, true).then(
      ({ member, permissions }) => {
        // On a slow line, the question would stand over another list, and seem to mean that one.
        if (!isInFront()) return;
        if (permissions?.delete) confirm(listId, listName, false);
        else warn(member, listName);
      },
      (error) => {
        if (!isInFront()) return reportUnexpected(error);
        // Somebody else has removed the user already. Leaving then removes the list from the store.
        if (error instanceof UnauthorizedError) confirm(listId, listName, false);
        else handleFailure(error);
      },
    );

  return { leaveList, isLeaving: isFetching || isSending };
}
