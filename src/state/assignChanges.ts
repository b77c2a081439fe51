import { isEqual } from 'es-toolkit/predicate';

/** Assigns only fields that are not deep-equal, so that an unchanged draft keeps its reference. */
export function assignChanges<Fields extends object>(draft: Fields, changes: Partial<Fields>) {
  for (const key of Object.keys(changes) as (keyof Fields)[]) {
    if (!isEqual(draft[key], changes[key])) draft[key] = changes[key] as Fields[typeof key];
  }
}
