import type { ReactElement } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { RadioButton } from '../controls/RadioButton';
import { Switch } from '../controls/Switch';
import { Icon, type IconName } from '../Icon';
import { Spinner } from '../Spinner';
import { Text, type TextColor } from '../Text';
import { useTheme } from '../theme/useTheme';
import { IconPlate } from './IconPlate';
import { PressableRow } from './PressableRow';

export const InsetGroupedSectionItemType = { Label: 0, Value: 1, Option: 2, Switch: 3 } as const;

/** An icon name is tinted with the row's colours; an element keeps its own. */
type Picture = IconName | ReactElement;

type LinkProps = {
  onPress?: () => void;
  destructive?: boolean;
  /** Default: a chevron. Both true and false leave the end of the row empty. */
  arrow?: boolean | ArrowProps;
};

type RowProps = {
  label: string;
  icon?: { source: Picture; circle?: boolean; tintColor?: string };
  loading?: boolean;
  testID?: string;
} & (
  | ({ type: typeof InsetGroupedSectionItemType.Label; description?: string } & LinkProps)
  | ({ type: typeof InsetGroupedSectionItemType.Value; value: string } & LinkProps)
  | { type: typeof InsetGroupedSectionItemType.Option; selected: boolean; onPress?: () => void }
  | {
      type: typeof InsetGroupedSectionItemType.Switch;
      value: boolean;
      onValueChange: (value: boolean) => void;
      disabled?: boolean;
    }
);

export function InsetGroupedListSectionItem(row: RowProps) {
  const { item } = useTheme().colors.list;
  const background = { backgroundColor: item.normal.background };
  const content = (
    <>
      {row.icon && <RowIcon {...row} icon={row.icon} />}
      <RowTexts {...row} />
      {row.loading ? <Spinner /> : <RowEnd {...row} />}
    </>
  );

  switch (row.type) {
    case InsetGroupedSectionItemType.Switch:
      return (
        <View testID={row.testID} style={[styles.row, background]}>
          {content}
        </View>
      );
    case InsetGroupedSectionItemType.Option:
      return (
        <Pressable
          role="radio"
          aria-checked={row.selected}
          testID={row.testID}
          onPress={row.onPress}
          style={[styles.row, background]}
        >
          {content}
        </Pressable>
      );
    default:
      return (
        <PressableRow
          aria-busy={row.loading}
          testID={row.testID}
          onPress={row.onPress}
          style={styles.row}
        >
          {content}
        </PressableRow>
      );
  }
}

const isDestructive = (row: RowProps) => 'destructive' in row && row.destructive === true;

function RowIcon({ icon, ...row }: RowProps & { icon: NonNullable<RowProps['icon']> }) {
  const { colors } = useTheme();
  const { source, circle, tintColor } = icon;
  const color = isDestructive(row) ? colors.icon.error.foreground : colors.label.primary.foreground;
  const picture =
    typeof source === 'string' ? (
      <Icon name={source} size={20} color={tintColor ?? color} />
    ) : (
      <View style={styles.picture}>{source}</View>
    );
  if (!circle) return picture;
  return (
    <IconPlate color={colors.container.formula.background} style={styles.plate}>
      {picture}
    </IconPlate>
  );
}

function RowTexts(row: RowProps) {
  const { field } = useTheme().colors;
  const inRow = (color: TextColor) => (isDestructive(row) ? 'error' : color);

  if (row.type === InsetGroupedSectionItemType.Value) {
    return (
      <View style={styles.texts}>
        <Text size={10} lineHeight={10} color={inRow('primary')} numberOfLines={1}>
          {row.label}
        </Text>
        <Text lineHeight={20} color={inRow(field.normal)} numberOfLines={1}>
          {row.value}
        </Text>
      </View>
    );
  }
  return (
    <View style={styles.texts}>
      <Text lineHeight={24} color={inRow('primary')} numberOfLines={2}>
        {row.label}
      </Text>
      {row.type === InsetGroupedSectionItemType.Label && row.description !== undefined && (
        <Text size={13} lineHeight={16} color={inRow('secondary')} numberOfLines={2}>
          {row.description}
        </Text>
      )}
    </View>
  );
}

function RowEnd(row: RowProps) {
  if (row.type === InsetGroupedSectionItemType.Option) {
    return <RadioButton selected={row.selected} />;
  }
  if (row.type === InsetGroupedSectionItemType.Switch) {
    return (
      <Switch
        aria-label={row.label}
        value={row.value}
        onValueChange={row.onValueChange}
        disabled={row.disabled}
      />
    );
  }
  return typeof row.arrow === 'boolean' ? null : <Arrow {...row.arrow} />;
}

type ArrowProps = { label?: string; icon?: false | Picture };

function Arrow({ label, icon = 'chevronRight' }: ArrowProps) {
  const color = useTheme().colors.label.secondary.foreground;
  return (
    <View style={styles.arrow}>
      {label !== undefined && (
        <Text lineHeight={24} color="secondary">
          {label}
        </Text>
      )}
      {icon && (
        <View style={styles.arrowPicture}>
          {typeof icon === 'string' ? <Icon name={icon} color={color} /> : icon}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: 16,
  },
  picture: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center' },
  // Puts the text as far from it as in a member's row, which can be in the same card.
  plate: { marginEnd: 4 },
  texts: { flex: 1 },
  arrow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  arrowPicture: { marginEnd: -8 },
});
