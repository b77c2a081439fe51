import { inTurn } from './inTurn';

/**
 * Runs `task` once all earlier tasks of this name have ended, those of other browser tabs too. A
 * task must not wait for another one of the same name.
 */
export type WithLock = <Result>(name: string, task: () => Promise<Result>) => Promise<Result>;

export const withLock: WithLock = async (name, task) => {
  let hasBegun = false;
  const run = () => {
    hasBegun = true;
    return task();
  };
  try {
    return await navigator.locks.request(name, run);
  } catch (error) {
    if (hasBegun) throw error;
    // The browser refuses locks together with the storage, and then the tabs share nothing.
    return inTurn(name, task);
  }
};
