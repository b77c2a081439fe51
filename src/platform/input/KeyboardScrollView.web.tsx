import type { ComponentType } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

export type KeyboardScrollViewComponent = ComponentType<
  ScrollViewProps & {
    /** The height of a bar on top of the keyboard, which covers the content too. */
    accessoryHeight?: number;
  }
>;

/** Browsers scroll the focused field into view themselves. */
export const KeyboardScrollView: KeyboardScrollViewComponent = ({ accessoryHeight, ...props }) => (
  // With "on-drag", react-native-web blurs the field at any scroll, even at the browser's own.
  <ScrollView keyboardShouldPersistTaps="handled" {...props} keyboardDismissMode="none" />
);
