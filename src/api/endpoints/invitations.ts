import { path } from '../paths';
import type { ListInvitationContainer } from '../records/members';
import { handleGet, handlePatch, handlePost, unconditional } from './requests';

/** Makes the link through which everybody can join the list. */
export const createListInvitation = (listId: string) =>
  handlePost<ListInvitationContainer>(path`/lists/${listId}/invitations`, {});

export const getInvitationApi = (token: string) =>
  handleGet<ListInvitationContainer>(path`/invitations/${token}`, unconditional);

/** Takes the place of a member without account, or joins as a new member when none is given. */
export const acceptInvitationApi = (token: string, memberId?: string | null) =>
  handlePatch<ListInvitationContainer>(path`/invitations/${token}`, {
    invitation: { member_id: memberId || null },
  });
