/*
 * Supplies the row and the heading that the filter sheets share, so that their heights and
 * separators agree.
 */
import { StyleSheet, View } from 'react-native';
import { ChoiceRow, type ChoiceRowProps } from '@/ui/rows/ChoiceRow';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { Text } from '@/ui/Text';

/**
 * The height comes before the spread, so a caller can override it. Each row brings the separator
 * below it.
 */
export const FilterRow = (props: ChoiceRowProps) => (
  <>
    <ChoiceRow height={60} {...props} />
    <GenericSeparator />
  </>
);

/** The title of a sheet's second section. */
export const FilterHeading = ({ children }: { children: string }) => (
  <View style={styles.heading}>
    <Text size={18} role="heading" aria-level={2}>
      {children}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  heading: { minHeight: 67, justifyContent: 'flex-end', paddingHorizontal: 16, paddingBottom: 12 },
});
