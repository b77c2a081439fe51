import { weakMapMemoize } from '@reduxjs/toolkit';
import type { FriendContainer } from '@/api/records/members';
import type { PagedAnswer } from '@/api/records/paged';
import { EMPTY_ARRAY } from '@/state/emptyValues';
import {
  addOrUpdateFriendContainers,
  deleteFriendContainer,
  deleteFriendContainers,
  getFriendByIdSelector,
} from '@/state/slices/friends';
import { localSyncByKeySelector } from '@/state/slices/localSync';
import { getPaginationMetadata, type PaginationMetadata } from '@/state/slices/metadata';
import { addOrUpdatePublicProfileContainers } from '@/state/slices/publicProfiles';
import { type Collection, fetchPage } from '@/state/sync/pages';
import { syncKeyForFriends } from '@/state/sync/syncKeys';
import type { AppThunk, RootState } from '@/state/types';

const FRIEND_CONTAINERS_PER_PAGE = 100;

/** The `name` that the functions below take, made from a search text as it was typed. */
export const normaliseName = (typed: string) => typed.trim().toLowerCase();

const userIdOf = ({ friend }: FriendContainer) => friend.public_profile.user_id;

const friendsNamed = (name: string): Collection<PagedAnswer<FriendContainer>> => ({
  key: syncKeyForFriends(name),
  idOf: userIdOf,
  select: getFriendByIdSelector,
  store: ({ data }) => [
    addOrUpdatePublicProfileContainers(data.map(({ friend }) => friend)),
    addOrUpdateFriendContainers(data),
  ],
  remove: deleteFriendContainers,
});

/** Fetches a page of the friends that match a name. Page 1 drops the later pages. */
export const getFriendsThunk = (name: string, page: number) =>
  fetchPage(friendsNamed(name), {
    page,
    reset: page === 1,
    request: ({ getFriendsApi }, cacheKey) =>
      getFriendsApi(name, page, FRIEND_CONTAINERS_PER_PAGE, cacheKey),
  });

export const deleteFriendThunk =
  (userId: string): AppThunk =>
  async (dispatch, _getState, { deleteFriendApi }) => {
    await deleteFriendApi(userId);
    dispatch(deleteFriendContainer(userId));
  };

export const FriendSectionType = { Heading1: 0, Heading2: 1, Friend: 2 } as const;

type Heading = { type: typeof FriendSectionType.Heading1 | typeof FriendSectionType.Heading2 };

/** A row of the contact picker. A friend who is also recent has two, with different keys. */
export type FriendSection = { key: string } & (
  | Heading
  | { type: typeof FriendSectionType.Friend; userId: string }
);

function section(type: Heading['type'], userIds: string[]): FriendSection[] {
  const rows = userIds.map((userId) => ({
    key: `${type}-${userId}`,
    type: FriendSectionType.Friend,
    userId,
  }));
  return rows.length > 0 ? [{ key: `${type}`, type }, ...rows] : [];
}

const buildSections = weakMapMemoize(
  (friends: RootState['friends'], pages: PaginationMetadata['pages'], name: string) => {
    const recents = friends.recents.filter(({ friend }) =>
      friend.public_profile.full_name.toLowerCase().includes(name),
    );
    // The id of a deleted friend stays on its page until that is fetched again.
    const found = pages.flatMap((ids) => ids ?? []).filter((id) => id in friends.entities);
    return [
      ...section(FriendSectionType.Heading1, recents.map(userIdOf)),
      ...section(FriendSectionType.Heading2, found),
    ];
  },
);

/** The recent friends that match a name, then those the server found. Empty until it answered. */
export function getFriendSectionsSelector(
  state: RootState,
  name: string,
): readonly FriendSection[] {
  const key = syncKeyForFriends(name);
  if (!localSyncByKeySelector(state, key).isInitialized) return EMPTY_ARRAY;
  return buildSections(state.friends, getPaginationMetadata(state, key).pages, name);
}

/** Whether the server has answered that nobody matches this name. */
export const hasNoFriendNamed = (state: RootState, name: string) =>
  localSyncByKeySelector(state, syncKeyForFriends(name)).isInitialized &&
  getFriendSectionsSelector(state, name).length === 0;
