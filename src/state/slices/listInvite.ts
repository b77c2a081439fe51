import { createSlice, type PayloadAction } from '@reduxjs/toolkit';

/** The token from an invitation deep link, kept until the user has signed in. */
const initialState: { token: string | null } = { token: null };

const listInvite = createSlice({
  name: 'listInvite',
  initialState,
  reducers: {
    addOrUpdateInviteToken(state, { payload }: PayloadAction<{ token: string }>) {
      state.token = payload.token;
    },
    deleteInviteToken: () => initialState,
  },
});

export const listInviteReducer = listInvite.reducer;
export const { addOrUpdateInviteToken, deleteInviteToken } = listInvite.actions;
