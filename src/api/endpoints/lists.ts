import type { CallOptions } from '../client';
import { path } from '../paths';
import type { List } from '../records/lists';
import { listContainerShape } from '../records/lists';
import { listMemberContainerShape } from '../records/members';
import { pageOf } from '../records/paged';
import { appendQueryParams, filterArg, pageArgs } from './query';
import {
  handledByCaller,
  handleGet,
  handleImage,
  handlePatch,
  handlePost,
  type Picture,
  pictureChange,
} from './requests';

export const getListsApi = (
  cacheKey: string,
  page: number,
  perPage: number,
  { archived }: { archived?: boolean },
  options?: CallOptions,
) =>
  handleGet(
    pageOf(listContainerShape, page),
    appendQueryParams('/lists', [
      pageArgs(page, perPage),
      archived !== undefined && filterArg('archived', archived),
    ]),
    { cacheKey, ...options },
  );

export const getListApi = (listId: string, modifiedSince = true, etag = true) =>
  handleGet(listContainerShape, path`/lists/${listId}`, {
    ...handledByCaller,
    modifiedSince,
    etag,
  });

export const createListApi = (name: string, currency: string) =>
  handlePost(listContainerShape, '/lists', { list: { name, currency } });

export const patchListApi = (listId: string, list: Partial<Pick<List, 'name' | 'currency'>>) =>
  handlePatch(listContainerShape, path`/lists/${listId}`, { list }, handledByCaller);

/** Archiving is per user, so the flag is set on the user's member record, not on the list. */
export const patchArchiveListApi = (memberId: string, archived: boolean) =>
  handlePatch(listMemberContainerShape, path`/members/${memberId}`, { member: { archived } });

export const patchListImageApi = (listId: string, ...picture: Picture) =>
  handleImage('lists', listId, pictureChange).patch(...picture);

export const deleteListImageApi = (listId: string) =>
  handleImage('lists', listId, pictureChange).delete();
