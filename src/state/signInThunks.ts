import type { Middleware } from '@reduxjs/toolkit';
import { memoize } from 'es-toolkit/function';
import { mapValues } from 'es-toolkit/object';
import { apiCalls } from '@/api/apiCalls';
import { apiClient } from '@/api/apiClient';
import { SignedOutError } from '@/api/errors';
import type { SignIn } from '@/api/fetchPipeline';
import type { QueueStorage } from './persistence/queueStorage';
import type { AppDispatch } from './types';

type Call = (...args: unknown[]) => Promise<unknown>;

const callsDuring = (signIn: SignIn) =>
  mapValues(
    apiCalls,
    (call): Call =>
      (...args) =>
        signIn.hasEnded ? Promise.reject(new SignedOutError()) : (call as Call)(...args),
  );

/**
 * Runs thunks. A thunk belongs to the sign-in in which it began, and so do the thunks that it
 * dispatches. Once that has ended, their requests fail and their actions are ignored, so nothing
 * of one user is sent or stored as the next user's.
 */
export const signInThunks =
  (getQueue: () => QueueStorage): Middleware<AppDispatch> =>
  ({ dispatch, getState }) => {
    const within = memoize((signIn: SignIn) => {
      const extra = { ...callsDuring(signIn), api: apiClient, queue: getQueue() };
      const dispatchWithin = (action: unknown): unknown => {
        if (typeof action === 'function') return action(dispatchWithin, getState, extra);
        return signIn.hasEnded ? action : dispatch(action as never);
      };
      return dispatchWithin;
    });
    return (next) => (action) =>
      typeof action === 'function' ? within(apiClient.signIn)(action) : next(action);
  };
