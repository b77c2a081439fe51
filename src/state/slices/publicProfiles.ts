import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { PublicProfileContainer } from '@/api/records/members';
import { type EntityTable, entityTable } from '../entityTable';
import type { RootState } from '../types';

const FRESH_MS = 5 * 60 * 1000;

/** A profile and until when, in milliseconds, it needn't be fetched again. */
type StoredPublicProfile = PublicProfileContainer & { cache_expires_at: number };

const table = entityTable<StoredPublicProfile>(({ public_profile }) => public_profile.id);

/** Profiles inside other records come without payment methods; those fetched earlier stay. */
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
    updatePublicProfileCacheExpiry: (state, { payload }: PayloadAction<PublicProfileContainer>) =>
      table.update(state, payload.public_profile.id, () => ({
        cache_expires_at: Date.now() + FRESH_MS,
      })),
    deletePublicProfileContainer: (state, { payload }: PayloadAction<string>) =>
      table.remove(state, [payload]),
    resetPublicProfileContainers: () => table.empty,
  },
});

export const publicProfilesReducer = publicProfiles.reducer;
export const {
  addOrUpdatePublicProfileContainer,
  addOrUpdatePublicProfileContainers,
  updatePublicProfileCacheExpiry,
  deletePublicProfileContainer,
  resetPublicProfileContainers,
} = publicProfiles.actions;

export const getPublicProfileContainerByIdSelector = (state: RootState, profileId: string) =>
  table.find(state.publicProfiles, profileId);
