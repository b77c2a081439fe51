import { path } from '../paths';
import type { ImageContainer } from '../records/images';
import type { List, ListContainer } from '../records/lists';
import type { ListMemberContainer } from '../records/members';
import type { PagedAnswer } from '../records/paged';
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
) =>
  handleGet<PagedAnswer<ListContainer>>(
    appendQueryParams('/lists', [
      pageArgs(page, perPage),
      archived !== undefined && filterArg('archived', archived),
    ]),
    { cacheKey },
  );

export const getListApi = (listId: string, modifiedSince = true, etag = true) =>
  handleGet<ListContainer>(path`/lists/${listId}`, { ...handledByCaller, modifiedSince, etag });

export const createListApi = (name: string, currency: string) =>
  handlePost<ListContainer>('/lists', { list: { name, currency } });

export const patchListApi = (listId: string, list: Partial<Pick<List, 'name' | 'currency'>>) =>
  handlePatch<ListContainer>(path`/lists/${listId}`, { list }, handledByCaller);

/** Archiving is per user, so the flag is set on the user's member record, not on the list. */
export const patchArchiveListApi = (memberId: string, archived: boolean) =>
  handlePatch<ListMemberContainer>(path`/members/${memberId}`, { member: { archived } });

export const patchListImageApi = (listId: string, ...picture: Picture) =>
  handleImage('lists', listId, pictureChange).patch<ImageContainer>(...picture);

export const deleteListImageApi = (listId: string) =>
  handleImage('lists', listId, pictureChange).delete();
