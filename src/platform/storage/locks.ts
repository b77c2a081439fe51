import type { WithLock } from './locks.web';

const lastTasks = new Map<string, Promise<unknown>>();

export const withLock: WithLock = (name, task) => {
  const result = (lastTasks.get(name) ?? Promise.resolve()).then(task);
  // The caller gets the error through `result`.
  lastTasks.set(
    name,
    result.catch(() => undefined),
  );
  return result;
};
