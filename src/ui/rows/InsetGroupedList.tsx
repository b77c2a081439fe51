import { Children, isValidElement, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { Text, type TextProps } from '../Text';
import { useTheme } from '../theme/useTheme';
import { GenericSeparator } from './GenericSeparator';

type InsetGroupedListProps = { style?: StyleProp<ViewStyle>; children: ReactNode };

export const InsetGroupedList = ({ style, children }: InsetGroupedListProps) => (
  <View style={[styles.list, style]}>{children}</View>
);

/** Rows with radio buttons need `role="radiogroup"`. */
type InsetGroupedListSectionProps = Pick<ViewProps, 'role' | 'aria-label'> & {
  title?: ReactNode;
  excerpt?: ReactNode;
  /** The corner radii of the group. Default: 12. */
  radii?: { top?: number; bottom?: number };
  children: ReactNode;
};

export function InsetGroupedListSection({
  title,
  excerpt,
  radii: { top = 12, bottom = 12 } = {},
  children,
  ...props
}: InsetGroupedListSectionProps) {
  const { colors } = useTheme();
  return (
    <View style={styles.section}>
      {typeof title === 'string' ? (
        <InsetGroupedListSectionTitle>{title}</InsetGroupedListSectionTitle>
      ) : (
        title
      )}
      <View
        {...props}
        style={[
          styles.group,
          {
            backgroundColor: colors.list.item.normal.background,
            borderTopStartRadius: top,
            borderTopEndRadius: top,
            borderBottomStartRadius: bottom,
            borderBottomEndRadius: bottom,
          },
        ]}
      >
        {Children.toArray(children).map((row, index) => (
          <View key={isValidElement(row) ? row.key : index}>
            {index > 0 && <GenericSeparator />}
            {row}
          </View>
        ))}
      </View>
      {typeof excerpt === 'string' ? (
        <InsetGroupedListSectionExcerpt>{excerpt}</InsetGroupedListSectionExcerpt>
      ) : (
        excerpt
      )}
    </View>
  );
}

export function InsetGroupedListSectionTitle({ style, ...props }: TextProps) {
  return (
    <Text
      weight="bold"
      size={12}
      color="secondary"
      role="heading"
      aria-level={2}
      style={[styles.title, style]}
      {...props}
    />
  );
}

export function InsetGroupedListSectionExcerpt(props: TextProps) {
  return <Text size={14} color="secondary" {...props} />;
}

const styles = StyleSheet.create({
  list: { gap: 16 },
  section: { gap: 10 },
  group: { overflow: 'hidden' },
  title: { textTransform: 'uppercase' },
});
