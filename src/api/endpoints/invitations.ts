import { path } from '../paths';
import { listInvitationContainerShape } from '../records/members';
import { ignored } from '../shape';
import { handleGet, handlePatch, handlePost, unconditional } from './requests';

/** Creates the invitation link with which anyone can join the list. */
export const createListInvitation = (listId: string) =>
  handlePost(listInvitationContainerShape, path`/lists/${listId}/invitations`, {});

export const getInvitationApi = (token: string) =>
  handleGet(listInvitationContainerShape, path`/invitations/${token}`, unconditional);

/** Joins as the given member (one without an account), or as a new member without `memberId`. */
export const acceptInvitationApi = (token: string, memberId?: string | null) =>
  handlePatch(ignored, path`/invitations/${token}`, {
    invitation: { member_id: memberId || null },
  });
