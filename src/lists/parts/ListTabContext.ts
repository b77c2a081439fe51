import { createContext, use } from 'react';
import type { SharedValue } from 'react-native-reanimated';

type ListTab = {
  /** The scroll offset of the tab in front, never negative. The collapsing header follows it. */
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
