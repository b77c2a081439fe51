import { useRef, useState } from 'react';
import type { ListInvitation } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import { shareOnWhatsApp } from '@/platform/links/whatsApp';
import { useIsInFront } from '@/shell/routing/useIsInFront';
import { useFailureToast } from '@/shell/toasts/useFailureToast';
import { useShare } from '@/shell/toasts/useShare';
import { useMutation } from '@/state/useMutation';
import { createListInvitationThunk } from './thunks';

type InvitationText = { title: string; message: string };

/**
 * Shares the invitation link of any list.
 * `isRemembered` requests the link only once, for a screen that is about one list.
 */
export function useShareInvitation({ isRemembered = false } = {}) {
  const { t } = useTranslation();
  const [createInvitation, { loading }] = useMutation(createListInvitationThunk);
  const share = useShare();
  const isInFront = useIsInFront();
  const showError = useFailureToast();
  const remembered = useRef<ListInvitation>(undefined);

  async function invitationText(listId: string) {
    if (!isRemembered || remembered.current?.list_summary.id !== listId) {
      remembered.current = (await createInvitation(listId)).invitation;
    }
    const { url, list_summary } = remembered.current;
    const listName = list_summary.name;
    return {
      title: t('share.list_subject', { listName }),
      message: `${t('share.list', { listName })} ${url}`,
    };
  }

  const sharing = (send: (text: InvitationText) => Promise<unknown>) => (listId: string) =>
    invitationText(listId)
      .then((text) => isInFront() && send(text))
      .catch(showError);

  return {
    isFetching: loading,
    shareList: sharing(share),
    shareListOnWhatsApp: sharing(({ message }) => shareOnWhatsApp(message)),
  };
}

export function useListShare(listId: string) {
  const { isFetching, shareList, shareListOnWhatsApp } = useShareInvitation({ isRemembered: true });
  const [target, setTarget] = useState<'sheet' | 'whatsApp'>();

  return {
    /** Where the invitation will be shared once its link has arrived. */
    awaitedBy: isFetching ? target : undefined,
    handleListShare: () => {
      setTarget('sheet');
      return shareList(listId);
    },
    handleWhatsappShare: () => {
      setTarget('whatsApp');
      return shareListOnWhatsApp(listId);
    },
  };
}
