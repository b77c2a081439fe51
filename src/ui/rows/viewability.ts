/** When a row of a list counts as seen. */
export const VIEWABILITY_CONFIG = {
  waitForInteraction: true,
  itemVisiblePercentThreshold: 50,
  minimumViewTime: 1000,
};
