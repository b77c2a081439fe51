import { useRef } from 'react';
import type { ListInvitation } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import { shareOnWhatsApp } from '@/platform/links/whatsApp';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useShare } from '@/shell/toasts/useShare';
import { useAppDispatch } from '@/state/hooks';
import { createListInvitationThunk } from './thunks';

/**
 * Shares the invitation link of any list.
 * `isRemembered` requests the link only once, for a screen that is about one list.
 */
export function useShareInvitation({ isRemembered = false } = {}) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const share = useShare();
  const showError = useFailureToast();
  const remembered = useRef<ListInvitation>(undefined);

  async function invitationText(listId: string) {
    if (!isRemembered || remembered.current?.list_summary.id !== listId) {
      remembered.current = (await dispatch(createListInvitationThunk(listId))).invitation;
    }
    const { url, list_summary } = remembered.current;
    const listName = list_summary.name;
    return {
      title: t('share.list_subject', { listName }),
      message: `${t('share.list', { listName })} ${url}`,
    };
  }

  return {
    shareList: (listId: string) => invitationText(listId).then(share).catch(showError),
    shareListOnWhatsApp: (listId: string) =>
      invitationText(listId)
        .then(({ message }) => shareOnWhatsApp(message))
        .catch(showError),
  };
}

export function useListShare(listId: string) {
  const { shareList, shareListOnWhatsApp } = useShareInvitation({ isRemembered: true });
  return {
    handleListShare: () => shareList(listId),
    handleWhatsappShare: () => shareListOnWhatsApp(listId),
  };
}
