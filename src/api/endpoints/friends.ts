import { path } from '../paths';
import type { FriendContainer } from '../records/members';
import type { PagedAnswer } from '../records/paged';
import { appendQueryParams, filterArg, pageArgs } from './query';
import { handleDelete, handleGet } from './requests';

export const getFriendsApi = (name: string, page: number, perPage: number, cacheKey: string) =>
  handleGet<PagedAnswer<FriendContainer>>(
    appendQueryParams('/friends', [name && filterArg('name', name), pageArgs(page, perPage)]),
    { cacheKey },
  );

export const deleteFriendApi = (userId: string) => handleDelete(path`/friends/${userId}`);
