import { isEqual } from 'es-toolkit/predicate';

/** Writes only what differs in value, so that a draft given what it already holds keeps its identity. */
export function assignChanges<Fields extends object>(draft: Fields, changes: Partial<Fields>) {
  for (const key of Object.keys(changes) as (keyof Fields)[]) {
    if (!isEqual(draft[key], changes[key])) draft[key] = changes[key] as Fields[typeof key];
  }
}
