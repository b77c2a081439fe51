import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { assignChanges } from '../assignChanges';
import type { AppThunk } from '../types';

const HIDE_MS = 24 * 60 * 60 * 1000;

type AdvertisementState = {
  /** As received. The selectors of the advertisements check their shape. */
  definitions: unknown[];
  /** By position: the timestamp (milliseconds) until which it is hidden. */
  hides: Record<string, number>;
};

const initialState: AdvertisementState = { definitions: [], hides: {} };

const advertisement = createSlice({
  name: 'advertisement',
  initialState,
  reducers: {
    updateAdvertisementDefinitions(state, { payload }: PayloadAction<unknown[]>) {
      assignChanges<AdvertisementState>(state, { definitions: payload });
    },
    updateAdvertisementHide(
      state,
      { payload }: PayloadAction<{ position: string; timestamp: number }>,
    ) {
      state.hides[payload.position] = payload.timestamp;
    },
  },
});

export const advertisementReducer = advertisement.reducer;
export const { updateAdvertisementDefinitions, updateAdvertisementHide } = advertisement.actions;

export const insertAdvertisementDefinitionsThunk =
  (definitions: unknown[]): AppThunk<void> =>
  (dispatch) => {
    dispatch(updateAdvertisementDefinitions(definitions));
  };

export const hideAdvertisementPositionThunk =
  (position: string): AppThunk<void> =>
  (dispatch) => {
    dispatch(updateAdvertisementHide({ position, timestamp: Date.now() + HIDE_MS }));
  };
