import type { UseSwipeEnd } from './useSwipeEnd.web';

/** No-op: the phones' pager selects a tab in time, and a swipe cancels the press under it. */
export const useSwipeEnd: UseSwipeEnd = () => undefined;
