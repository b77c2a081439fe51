import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { isEqual } from 'es-toolkit/predicate';
import type { FriendContainer } from '@/api/records/members';
import { type EntityTable, entityTable } from '../entityTable';
import type { RootState } from '../types';

const MAX_RECENTS = 5;

const table = entityTable<FriendContainer>(({ friend }) => friend.public_profile.user_id);

/** `recents`: copies of the last chosen friends, unaffected by updates to the table. */
type Friends = EntityTable<FriendContainer> & { recents: FriendContainer[] };

const initialState: Friends = { ...table.empty, recents: [] };

const friends = createSlice({
  name: 'friends',
  initialState,
  reducers: {
    addOrUpdateFriendContainers: (state, { payload }: PayloadAction<FriendContainer[]>) =>
      table.upsert(state, payload),
    addOrUpdateFriendContainer: (state, { payload }: PayloadAction<FriendContainer>) =>
      table.upsert(state, [payload]),
    deleteFriendContainer: (state, { payload }: PayloadAction<string>) =>
      table.remove(state, [payload]),
    deleteFriendContainers: (state, { payload }: PayloadAction<string[]>) =>
      table.remove(state, payload),
    resetFriendContainers: (state) => table.remove(state, state.ids),
    addRecentFriend(state, { payload }: PayloadAction<FriendContainer>) {
      state.recents = [payload, ...state.recents].slice(0, MAX_RECENTS);
    },
    deleteRecentFriend(state, { payload }: PayloadAction<FriendContainer>) {
      const others = state.recents.filter((recent) => !isEqual(recent, payload));
      if (others.length < state.recents.length) state.recents = others;
    },
  },
});

export const friendsReducer = friends.reducer;
export const {
  addOrUpdateFriendContainers,
  addOrUpdateFriendContainer,
  deleteFriendContainer,
  deleteFriendContainers,
  resetFriendContainers,
  addRecentFriend,
  deleteRecentFriend,
} = friends.actions;

export const getFriendByIdSelector = (state: RootState, userId: string) =>
  table.find(state.friends, userId);
/** Unused. The screens use `getFriendByIdSelector`. */
export const getFriendsByIdsSelector = (state: RootState) => state.friends.entities;
