import { isRefusal, ZelvantoError } from '@/api/errors';
import type { ListInvitation } from '@/api/records/members';
import { prefetchListsThunk } from '@/lists/thunks';
import { deleteInviteToken } from '@/state/slices/listInvite';
import { markStale } from '@/state/slices/localSync';
import { userSelector } from '@/state/slices/user';
import { ARCHIVED_LISTS_VIEW, LISTS_VIEW } from '@/state/sync/listViews';
import { isOnListThunk } from '@/state/sync/recordThunks';
import type { AppThunk } from '@/state/types';

export const InvitationOperation = {
  /** Nothing to show. */
  NoToken: 0,
  Expired: 1,
  RedirectLogin: 2,
  RedirectListJoin: 3,
  RedirectList: 4,
  VerifyOtherEmail: 5,
  Accepted: 6,
  Error: 7,
} as const;

type Op = typeof InvitationOperation;

export type InvitationOutcome =
  | { op: Op['NoToken' | 'Expired' | 'RedirectLogin'] }
  | {
      op: Op['RedirectListJoin' | 'RedirectList' | 'VerifyOtherEmail' | 'Accepted'];
      invitation: ListInvitation;
    }
  | { op: Op['Error']; error: unknown };

/** After these the token stays pending, so that the invitation is taken up again. */
const UNDECIDED: InvitationOutcome['op'][] = [
  InvitationOperation.RedirectLogin,
  InvitationOperation.VerifyOtherEmail,
  InvitationOperation.Error,
];

export const hasExpired = ({ expires_at }: ListInvitation, now: number) =>
  expires_at ? now > expires_at * 1000 : false;

/** Joins as one of the list's members without an account or, with null, as a new member. */
export const acceptListInvitationThunk =
  (token: string, memberId: string | null): AppThunk =>
  async (dispatch, _getState, { acceptInvitationApi }) => {
    await acceptInvitationApi(token, memberId);
    dispatch(markStale(LISTS_VIEW, ARCHIVED_LISTS_VIEW));
    void dispatch(prefetchListsThunk());
  };

/** Leaves the pending token alone if another link has replaced it meanwhile. */
export const forgetInvitationThunk =
  (token: string): AppThunk<void> =>
  (dispatch, getState) => {
    if (getState().listInvite.token === token) dispatch(deleteInviteToken());
  };

type Decision = AppThunk<Promise<InvitationOutcome>>;

/** Turns a failure into an outcome, and forgets the token once the outcome is final. */
const conclude =
  (token: string, decision: Decision): Decision =>
  async (dispatch) => {
    const outcome = await dispatch(decision).catch(
      (error): InvitationOutcome =>
        isRefusal(error) && !(error instanceof ZelvantoError)
          ? { op: InvitationOperation.Expired }
          : { op: InvitationOperation.Error, error },
    );
    const isRefused = outcome.op === InvitationOperation.Error && isRefusal(outcome.error);
    if (isRefused || !UNDECIDED.includes(outcome.op)) dispatch(forgetInvitationThunk(token));
    return outcome;
  };

const accept =
  (invitation: ListInvitation): Decision =>
  async (dispatch) => {
    await dispatch(acceptListInvitationThunk(invitation.token, null));
    return (await dispatch(isOnListThunk(invitation.list_summary.id)))
      ? { op: InvitationOperation.Accepted, invitation }
      : { op: InvitationOperation.NoToken };
  };

/** Decides what a token leads to, and accepts an invitation to the user's own address. */
export const listInvitationTokenThunk = (token: string) =>
  conclude(token, async (dispatch, getState, { getInvitationApi }) => {
    const { invitation } = await getInvitationApi(token);
    const { invitation_type, invitee_summary, list_summary } = invitation;
    const { user, isLoggedIn } = userSelector(getState());

    if (!isLoggedIn) return { op: InvitationOperation.RedirectLogin };
    if (await dispatch(isOnListThunk(list_summary.id))) {
      return { op: InvitationOperation.RedirectList, invitation };
    }
    if (hasExpired(invitation, Date.now())) return { op: InvitationOperation.Expired };
    if (invitation_type === 'email' && invitee_summary?.email !== user.email) {
      return { op: InvitationOperation.VerifyOtherEmail, invitation };
    }
    if (invitation_type === 'list') return { op: InvitationOperation.RedirectListJoin, invitation };
    return dispatch(accept(invitation));
  });

/** Continues after `VerifyOtherEmail`, once the user has agreed. */
export const acceptForOtherEmailThunk = (invitation: ListInvitation) =>
  conclude(invitation.token, accept(invitation));
