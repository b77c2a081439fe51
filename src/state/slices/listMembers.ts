import { createSlice, original, type PayloadAction } from '@reduxjs/toolkit';
import { mapValues } from 'es-toolkit/object';
import type { ListMemberContainer } from '@/api/records/members';
import { keepEqualParts } from '../keepEqualParts';

type Members = Record<string, ListMemberContainer>;

/** Each member is in exactly one of the two maps. */
type ListMembersEntry = { available: Members; deleted: Members };

type FetchedMembers = {
  listId: string;
  data: ListMemberContainer[];
  /**
   * `data` holds all current members, so whoever else is stored has left the list. They stay known
   * as deleted, because open forms and old transactions still show them.
   */
  resetAvailable?: boolean;
};

const initialState: Record<string, ListMembersEntry> = {};

const asDeleted = (container: ListMemberContainer): ListMemberContainer => ({
  ...container,
  member: { ...container.member, deleted_at: Date.now() / 1000 },
});

const listMembers = createSlice({
  name: 'listMembers',
  initialState,
  reducers: {
    addOrUpdateListMembers(state, { payload }: PayloadAction<FetchedMembers>) {
      const { listId, data, resetAvailable = false } = payload;
      if (data.length === 0) return;
      const stored = original(state)?.[listId];
      const { available = {}, deleted = {} } = stored ?? {};
      const next: ListMembersEntry = resetAvailable
        ? { available: {}, deleted: { ...deleted, ...mapValues(available, asDeleted) } }
        : { available: { ...available }, deleted: { ...deleted } };
      for (const container of data) {
        if (!container?.member) continue;
        const { id, deleted_at } = container.member;
        const [side, otherSide] = deleted_at
          ? [next.deleted, next.available]
          : [next.available, next.deleted];
        side[id] = container;
        delete otherSide[id];
      }
      state[listId] = keepEqualParts(stored, next);
    },
    deleteListMembersForList(state, { payload }: PayloadAction<{ listId: string }>) {
      delete state[payload.listId];
    },
    resetListMembers: () => initialState,
  },
});

export const listMembersReducer = listMembers.reducer;
export const { addOrUpdateListMembers, deleteListMembersForList, resetListMembers } =
  listMembers.actions;
