import { path } from '../paths';
import { friendContainerShape } from '../records/members';
import { pageOf } from '../records/paged';
import { ignored } from '../shape';
import { appendQueryParams, filterArg, pageArgs } from './query';
import { handleDelete, handleGet } from './requests';

export const getFriendsApi = (name: string, page: number, perPage: number, cacheKey: string) =>
  handleGet(
    pageOf(friendContainerShape, page),
    appendQueryParams('/friends', [name && filterArg('name', name), pageArgs(page, perPage)]),
    { cacheKey },
  );

export const deleteFriendApi = (userId: string) => handleDelete(ignored, path`/friends/${userId}`);
