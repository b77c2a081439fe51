import { Fragment } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { Icon, type IconName } from '../Icon';
import { QuicksandMedium } from '../Text';
import { useTheme } from '../theme/useTheme';
import { GenericSeparator } from './GenericSeparator';
import { IconPlate } from './IconPlate';

export const ActionItemType = { Primary: 0, Destructive: 1 } as const;
export type ActionItemType = (typeof ActionItemType)[keyof typeof ActionItemType];

export type ActionContainer = {
  action: { id: string; icon: IconName; type?: ActionItemType; label: string };
};

type ActionListProps<Container> = {
  data: Container[];
  onPressCell: (container: Container) => void;
};

export const ActionList = <Container extends ActionContainer>({
  data,
  onPressCell,
}: ActionListProps<Container>) =>
  data.map((container) => (
    <Fragment key={container.action.id}>
      <ActionListCell container={container} onPress={onPressCell} />
      <GenericSeparator />
    </Fragment>
  ));

type ActionListCellProps<Container> = {
  container: Container;
  disabled?: boolean;
  onPress: (container: Container) => void;
};

export function ActionListCell<Container extends ActionContainer>({
  container,
  disabled,
  onPress,
}: ActionListCellProps<Container>) {
  const { colors } = useTheme();
  const { id, icon, type = ActionItemType.Primary, label } = container.action;
  const [plate, text] =
    type === ActionItemType.Primary
      ? [colors.container.highlight, colors.label.highlight]
      : [colors.container.error, colors.label.error];

  return (
    <Pressable
      role="button"
      testID={id}
      disabled={disabled}
      onPress={() => onPress(container)}
      style={({ pressed }) => [
        styles.cell,
        { backgroundColor: colors.list.item[pressed ? 'pressed' : 'normal'].background },
      ]}
    >
      <IconPlate color={plate.background}>
        <Icon name={icon} size={16} color={colors.icon.secondary.foreground} />
      </IconPlate>
      <QuicksandMedium style={[styles.label, { color: text.foreground }]}>{label}</QuicksandMedium>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cell: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
  },
  label: { fontSize: 16 },
});
