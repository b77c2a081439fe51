import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { PressableRow } from '@/ui/rows/PressableRow';

const LIST_COMMITMENT_LIST_CELL_HEIGHT = 78;

/** The card of one transfer between two members: a commitment or a suggestion. */
export const TransferRow = (props: { onPress: () => void; children: ReactNode }) => (
  <PressableRow style={styles.row} {...props} />
);

const styles = StyleSheet.create({
  row: { minHeight: LIST_COMMITMENT_LIST_CELL_HEIGHT, paddingVertical: 8, borderRadius: 8 },
});
