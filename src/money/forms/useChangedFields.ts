import { isEqual } from 'es-toolkit/predicate';
import { useRef, useState } from 'react';
import type { FieldValues, UseFormGetValues } from 'react-hook-form';

/**
 * For a form that sends only what its user has changed. Returns the function that finds these fields
 * for a save. It adds those of earlier saves, which may have reached the server although they failed:
 * a field that was put back since has to be put back there too.
 */
export function useChangedFields<Values extends FieldValues>(getValues: UseFormGetValues<Values>) {
  const [opened] = useState(() => getValues());
  const changed = useRef(new Set<keyof Values>());
  return () => {
    for (const [field, value] of Object.entries(getValues())) {
      if (!isEqual(value, opened[field])) changed.current.add(field);
    }
    return changed.current;
  };
}
