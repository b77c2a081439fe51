import type { CallOptions } from '../client';
import { arg, path } from '../paths';
import { listMemberContainerShape } from '../records/members';
import { pageOf } from '../records/paged';
import { ignored } from '../shape';
import { appendQueryParams, filterArg } from './query';
import {
  handleDelete,
  handledByCaller,
  handleGet,
  handlePatch,
  handlePost,
  handlePut,
} from './requests';

/** `memberSet` "all" includes members who were removed from the list. */
export const getListMembersApi = (
  listId: string,
  page: number,
  perPage = 50,
  memberSet: 'available' | 'all' = 'available',
  cacheKey?: string,
) =>
  handleGet(
    pageOf(listMemberContainerShape, page),
    appendQueryParams(path`/lists/${listId}/members`, [
      arg('page', page),
      filterArg('member_set', memberSet),
      arg('per_page', perPage),
    ]),
    { ...handledByCaller, cacheKey },
  );

export const getListMemberApi = (memberId: string, options?: CallOptions) =>
  handleGet(listMemberContainerShape, path`/members/${memberId}`, options);

export const createListMember = (
  listId: string,
  { userId, nickname, email }: { userId?: string; nickname?: string; email?: string },
) =>
  handlePost(
    listMemberContainerShape,
    path`/lists/${listId}/members`,
    {
      member: {
        nickname: nickname?.trim() || undefined,
        email: email?.trim().toLowerCase() || undefined,
        user_id: userId || undefined,
      },
    },
    handledByCaller,
  );

export const updateListMember = (memberId: string, nickname: string) =>
  handlePatch(
    listMemberContainerShape,
    path`/members/${memberId}`,
    { member: { nickname: nickname.trim() } },
    handledByCaller,
  );

export const deleteListMemberApi = (memberId: string) =>
  handleDelete(
    listMemberContainerShape,
    path`/members/${memberId}`,
    ({ member }) => member.deleted_at !== null,
  );

/** Leaves the list. The member and its amounts remain, as a member without an account. */
export const leaveListMemberApi = (memberId: string) =>
  handlePatch(
    ignored,
    path`/members/${memberId}`,
    { member: { state: 'anonymous' } },
    handledByCaller,
  );

export const updateMemberInvitation = (memberId: string, email: string) =>
  handlePut(
    ignored,
    path`/members/${memberId}/invitation`,
    { invitation: { email: email.trim().toLowerCase() } },
    handledByCaller,
  );

export const deleteMemberInvitation = (memberId: string) =>
  handleDelete(ignored, path`/members/${memberId}/invitation`);
