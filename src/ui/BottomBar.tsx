import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PAGE_COLUMN } from './Page';
import { Text } from './Text';
import { safeAreaBottomOffset } from './window/safeAreaOffsets';

/** The buttons at the bottom edge of a `Page` without bottom padding, and a note under them. */
export function BottomBar({ note, children }: { note?: string; children: ReactNode }) {
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  return (
    <View style={[styles.bar, { paddingBottom }]}>
      {children}
      {note && (
        <Text size={14} color="secondary" centered>
          {note}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { ...PAGE_COLUMN, gap: 8, paddingTop: 8, paddingHorizontal: 16 },
});
