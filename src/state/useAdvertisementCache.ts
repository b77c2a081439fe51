import { useCallback } from 'react';
import { useAppDispatch } from './hooks';
import { insertAdvertisementDefinitionsThunk } from './slices/advertisement';

function parseDefinitions(text: string): unknown[] {
  try {
    const definitions: unknown = JSON.parse(text);
    return Array.isArray(definitions) ? definitions : [];
  } catch {
    return [];
  }
}

export function useAdvertisementCache() {
  const dispatch = useAppDispatch();
  /** Takes the JSON from the remote configuration. Ignores it if it has no definitions. */
  const updateAdvertisementCache = useCallback(
    (text?: string) => {
      const definitions = parseDefinitions(text ?? '');
      if (definitions.length > 0) dispatch(insertAdvertisementDefinitionsThunk(definitions));
    },
    [dispatch],
  );
  return { updateAdvertisementCache };
}
