import { Fragment } from 'react';
import { StyleSheet } from 'react-native';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { useTheme } from '../theme/useTheme';
import { GenericSeparator } from './GenericSeparator';
import { IconPlate } from './IconPlate';
import { PressableRow } from './PressableRow';

export const ActionItemType = { Primary: 0, Destructive: 1 } as const;
export type ActionItemType = (typeof ActionItemType)[keyof typeof ActionItemType];

export type ActionContainer = {
  action: { id: string; icon: IconName; type?: ActionItemType; label: string };
};

type ActionListCellProps<Container> = {
  container: Container;
  /** This row, or one beside it, is doing what it was pressed for. Presses are ignored. */
  isBusy?: boolean;
  onPress: (container: Container) => void;
};

export function ActionListCell<Container extends ActionContainer>({
  container,
  isBusy,
  onPress,
}: ActionListCellProps<Container>) {
  const { colors } = useTheme();
  const { id, icon, type = ActionItemType.Primary, label } = container.action;
  const color = type === ActionItemType.Primary ? 'highlight' : 'error';

  return (
    <PressableRow
      testID={id}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={() => onPress(container)}
      style={styles.cell}
    >
      <IconPlate color={colors.container[color].background}>
        <Icon name={icon} size={16} color={colors.icon.secondary.foreground} />
      </IconPlate>
      <Text color={color}>{label}</Text>
    </PressableRow>
  );
}

type ActionListProps<Container> = {
  data: Container[];
  onPressCell: (container: Container) => void;
};

/** Unused. The screens use `ActionListCell`. */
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

const styles = StyleSheet.create({ cell: { height: 60 } });
