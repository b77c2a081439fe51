import { path } from '../paths';
import type { ListInvitationContainer } from '../records/members';
import { handleGet, handlePatch, handlePost, unconditional } from './requests';

/** Creates the invitation link with which anyone can join the list. */
export const createListInvitation = (listId: string) =>
  handlePost<ListInvitationContainer>(path`/lists/${listId}/invitations`, {});

export const getInvitationApi = (token: string) =>
  handleGet<ListInvitationContainer>(path`/invitations/${token}`, unconditional);

/** Joins as the given member (one without an account), or as a new member without `memberId`. */
export const acceptInvitationApi = (token: string, memberId?: string | null) =>
  handlePatch<ListInvitationContainer>(path`/invitations/${token}`, {
    invitation: { member_id: memberId || null },
  });
