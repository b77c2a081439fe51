const lastTasks = new Map<string, Promise<unknown>>();

/** Runs `task` once all earlier tasks of this name have ended. */
export function inTurn<Result>(name: string, task: () => Promise<Result>): Promise<Result> {
  const result = (lastTasks.get(name) ?? Promise.resolve()).then(task);
  // The caller gets the error through `result`.
  lastTasks.set(
    name,
    result.catch(() => undefined),
  );
  return result;
}
