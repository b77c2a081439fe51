import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/**
 * The latest link that was opened before the sign-in: an invitation's token, or the path of something
 * to pay. The lists tab takes it up.
 */
export type OpenedLink = { token: string | null; path?: string; openedAt?: number };

const initialState: OpenedLink = { token: null };

const PATH_LIFETIME_MS = 60 * 60 * 1000;

const takesPlace = (_state: OpenedLink, { payload }: PayloadAction<OpenedLink>) => payload;

const listInvite = createSlice({
  name: 'listInvite',
  initialState,
  reducers: {
    addOrUpdateInviteToken: {
      prepare: ({ token }: { token: string }) => ({ payload: { token, openedAt: Date.now() } }),
      reducer: takesPlace,
    },
    keepPath: {
      prepare: (path: string) => ({ payload: { token: null, path, openedAt: Date.now() } }),
      reducer: takesPlace,
    },
    deleteInviteToken: () => initialState,
  },
});

export const listInviteReducer = listInvite.reducer;
export const { addOrUpdateInviteToken, keepPath, deleteInviteToken } = listInvite.actions;

/** The path, unless it was opened too long ago to be expected after the sign-in. */
export const recentPath = ({ path, openedAt = 0 }: Omit<OpenedLink, 'token'>, now: number) =>
  now - openedAt < PATH_LIFETIME_MS ? path : undefined;
