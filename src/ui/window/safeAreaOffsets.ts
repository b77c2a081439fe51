/*
 * Works out the space to keep at the window's top and bottom edges.
 */
import { Platform } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';

const MARGIN = 16;

/**
 * An inset of 34 gives 50 on Android and 34 elsewhere; an inset of 0 gives 16 on both.
 */
const offset = (inset: number) =>
  Platform.OS === 'android' ? inset + MARGIN : Math.max(inset, MARGIN);

export const safeAreaBottomOffset = (insets: EdgeInsets) => offset(insets.bottom);
export const safeAreaTopOffset = (insets: EdgeInsets) => offset(insets.top);
