import { useRef } from 'react';
import type { ListInvitation } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import { listEventProperties } from '@/lists/listEventProperties';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { useTranslation } from '@/localisation/useTranslation';
import { analytics } from '@/platform/services/analytics';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useAppDispatch } from '@/state/hooks';
import { useAlert } from '@/ui/dialogs/useAlert';
import { useRequestFailureAlert } from '@/ui/dialogs/useRequestFailureAlert';
import {
  acceptForOtherEmailThunk,
  forgetInvitationThunk,
  InvitationOperation,
  type InvitationOutcome,
  listInvitationTokenThunk,
} from './invitationThunks';

/** Shows what an invitation leads to. */
export function useListInvitationUtils() {
  const { t } = useTranslation();
  const language = useAppLanguage();
  const navigation = useAppNavigation();
  const dispatch = useAppDispatch();
  const { showAlert, showAlertNoTranslation } = useAlert();
  const showRequestFailure = useRequestFailureAlert();
  const { showSuccess } = useNotificationToast();
  const failedToken = useRef<string>(undefined);

  function welcome({ invitation_type, list_summary }: ListInvitation) {
    showSuccess(t('toasts.lists.list_invite_accepted', { listName: list_summary.name }));
    analytics.logEvent('list_invitation_accept', {
      ...listEventProperties(list_summary),
      referred_medium: invitation_type === 'email' ? 'mail' : 'other',
      invitation_type,
    });
  }

  function showExpired() {
    const title = t('signed_in.invitations.expired_title');
    const body = t('signed_in.invitations.expired_body');
    showAlertNoTranslation({ title, body }, undefined, false, false);
  }

  async function askAboutOtherEmail(invitation: ListInvitation): Promise<InvitationOutcome> {
    const hasAgreed = await showAlert(
      'signed_in.invitations.accept_from_other_email',
      () => true,
      { emailAddress: invitation.invitee_summary?.email ?? '' },
      true,
    );
    if (hasAgreed) return dispatch(acceptForOtherEmailThunk(invitation));
    dispatch(forgetInvitationThunk(invitation.token));
    return { op: InvitationOperation.NoToken };
  }

  async function handleInvitationToken(token: string) {
    let outcome = await dispatch(listInvitationTokenThunk(token));
    if (outcome.op === InvitationOperation.Error) {
      // The lists tab tries again at every return to it. Offline, that would alert each time.
      if (failedToken.current === token) return reportUnexpected(outcome.error);
      failedToken.current = token;
    }
    if (outcome.op === InvitationOperation.VerifyOtherEmail) {
      outcome = await askAboutOtherEmail(outcome.invitation);
    }
    switch (outcome.op) {
      case InvitationOperation.Expired:
        return showExpired();
      case InvitationOperation.RedirectListJoin:
        return navigation.navigate('JoinList', {
          listInviteToken: outcome.invitation.token,
          language,
        });
      case InvitationOperation.RedirectList:
        return navigation.navigate('List', { id: outcome.invitation.list_summary.id });
      case InvitationOperation.Accepted:
        navigation.navigate('List', { id: outcome.invitation.list_summary.id });
        return welcome(outcome.invitation);
      case InvitationOperation.Error:
        return showRequestFailure(outcome.error);
    }
  }

  return { handleInvitationToken, welcome };
}
