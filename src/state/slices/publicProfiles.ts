import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { PublicProfileContainer } from '@/api/records/members';
import { type EntityTable, entityTable } from '../entityTable';
import type { RootState } from '../types';

const FRESH_MS = 5 * 60 * 1000;

/** `cache_expires_at` is the timestamp (milliseconds) after which the profile is refetched. */
export type StoredPublicProfile = PublicProfileContainer & { cache_expires_at: number };

const table = entityTable<StoredPublicProfile>(({ public_profile }) => public_profile.id);

/** Profiles embedded in other records have no payment methods, so the stored ones are kept. */
function keepPaymentMethods(
  state: EntityTable<StoredPublicProfile>,
  { public_profile }: PublicProfileContainer,
): StoredPublicProfile {
  const stored = table.find(state, public_profile.id)?.public_profile;
  return {
    public_profile: { payment_methods: stored?.payment_methods, ...public_profile },
    cache_expires_at: Date.now() + FRESH_MS,
  };
}

const publicProfiles = createSlice({
  name: 'publicProfiles',
  initialState: table.empty,
  reducers: {
    addOrUpdatePublicProfileContainer: (
      state,
      { payload }: PayloadAction<PublicProfileContainer>,
    ) => table.upsert(state, [keepPaymentMethods(state, payload)]),
    addOrUpdatePublicProfileContainers: (
      state,
      { payload }: PayloadAction<PublicProfileContainer[]>,
    ) =>
      table.upsert(
        state,
        payload.map((profile) => keepPaymentMethods(state, profile)),
      ),
    resetPublicProfileContainers: () => table.empty,
  },
});

export const publicProfilesReducer = publicProfiles.reducer;
export const {
  addOrUpdatePublicProfileContainer,
  addOrUpdatePublicProfileContainers,
  resetPublicProfileContainers,
} = publicProfiles.actions;

export const getPublicProfileContainerByIdSelector = (state: RootState, profileId: string) =>
  table.find(state.publicProfiles, profileId);
