import { createContext, use } from 'react';
import type { SharedValue } from 'react-native-reanimated';

type ListTab = {
  /** How far the header has slid up with the tab in front: from 0 to `LIST_HEADER_SIZE`. */
  translationY: SharedValue<number>;
  /** Closes the list screen with a fail toast. Only the first call counts. */
  closeWithFailure: (message: string) => void;
};

export const ListTabContext = createContext<ListTab | undefined>(undefined);

/** What the list screen shares with the contents of its tabs. */
export function useListTab() {
  const tab = use(ListTabContext);
  if (!tab) throw new Error('Only the tabs of the list screen have a ListTabContext.');
  return tab;
}
