import type { ThunkAction, ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import type { apiCalls } from '@/api/apiCalls';
import type { Api } from '@/api/client';
import type { QueueStorage } from './persistence/queueStorage';
import type { rootReducer } from './store';

export type RootState = ReturnType<typeof rootReducer>;

export type ThunkExtraArgument = typeof apiCalls & { api: Api; queue: QueueStorage };

export type AppDispatch = ThunkDispatch<RootState, ThunkExtraArgument, UnknownAction>;

export type AppThunk<Result = Promise<void>> = ThunkAction<
  Result,
  RootState,
  ThunkExtraArgument,
  UnknownAction
>;
