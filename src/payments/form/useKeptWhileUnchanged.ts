import { isEqual } from 'es-toolkit/predicate';
import { useRef } from 'react';

/**
 * Keeps what a submit has made until the form's inputs change, so that a second attempt goes on
 * with it instead of making a duplicate. Nothing is kept if `make` fails.
 */
export function useKeptWhileUnchanged<Value>() {
  const kept = useRef<{ inputs: unknown; value: Value }>(undefined);
  return async (inputs: unknown, make: () => Value | Promise<Value>) => {
    if (!kept.current || !isEqual(kept.current.inputs, inputs)) {
      kept.current = { inputs, value: await make() };
    }
    return kept.current.value;
  };
}
