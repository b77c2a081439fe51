/*
 * Turns a token into a loading state and then into one result. `load` catches a failed request and
 * returns it as a status, and the hook stores each result together with its token. The effect
 * fetches whenever the current token has no answer.
 */
import { useEffect, useState } from 'react';
import { getInvitationApi } from '@/api/endpoints/invitations';
import { isRefusal } from '@/api/errors';
import type { ListInvitation } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import { hasExpired } from '../invitationThunks';

export type LoadedInvitation =
  | { status: 'loading' | 'unreachable' | 'refused' | 'expired' }
  | { status: 'open'; invitation: ListInvitation };

const LOADING: LoadedInvitation = { status: 'loading' };

async function load(token: string): Promise<LoadedInvitation> {
  try {
    const { invitation } = await getInvitationApi(token);
    return hasExpired(invitation, Date.now())
      ? { status: 'expired' }
      : { status: 'open', invitation };
  } catch (error) {
    reportUnexpected(error);
    return { status: isRefusal(error) ? 'refused' : 'unreachable' };
  }
}

/** Fetches the invitation that a screen shows. */
export function useInvitation(token: string) {
  const [answer, setAnswer] = useState<{ token: string; loaded: LoadedInvitation }>();
  // An answer for another token counts as loading at once, so a new token doesn't briefly show the
  // old invitation.
  const loaded = answer?.token === token ? answer.loaded : LOADING;
  const isLoading = loaded === LOADING;

  useEffect(() => {
    if (!isLoading) return;
    // The cleanup runs when the token changes or the screen unmounts, and a late answer is then
    // ignored.
    let isWanted = true;
    load(token).then((result) => isWanted && setAnswer({ token, loaded: result }));
    return () => {
      isWanted = false;
    };
  }, [token, isLoading]);

  // Clearing the answer brings back `LOADING`, which reruns the effect. During a load it changes
  // nothing, so no second request starts.
  return { loaded, retry: () => setAnswer(undefined) };
}
