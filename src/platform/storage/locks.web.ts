/**
 * Runs `task` once all earlier tasks of this name have ended, those of other browser tabs too. A
 * task must not wait for another one of the same name.
 */
export type WithLock = <Result>(name: string, task: () => Promise<Result>) => Promise<Result>;

export const withLock: WithLock = async (name, task) => navigator.locks.request(name, task);
