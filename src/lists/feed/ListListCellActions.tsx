import type { ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { useDirectionSign } from '@/ui/window/useDirectionSign';
import { archiveLabel, type ListListMode } from './ListListMode';

type ListListCellActionsProps = {
  totalWidth: number;
  mode: ListListMode;
  /** How far the row has moved aside. */
  dragAnimatedValue: SharedValue<number>;
  isOpen: boolean;
  onPressMore: () => void;
  onPressArchive: () => void;
};

/** The buttons revealed by swiping a row. */
export function ListListCellActions({
  totalWidth,
  mode,
  dragAnimatedValue,
  isOpen,
  onPressMore,
  onPressArchive,
}: ListListCellActionsProps) {
  const { t } = useTranslation();
  const { more, archive } = useTheme().colors.list.swipe;
  const shared = { dragAnimatedValue, totalWidth, isOpen };
  return (
    <>
      <ListListCellAction order={2} icon="more" colors={more} onPress={onPressMore} {...shared}>
        {t('general.more')}
      </ListListCellAction>
      <ListListCellAction
        order={1}
        icon="archive"
        colors={archive}
        onPress={onPressArchive}
        {...shared}
      >
        {t(archiveLabel(mode))}
      </ListListCellAction>
    </>
  );
}

const slotWidth = (totalWidth: number) => totalWidth / 5;

/** The width of the view that the actions are placed in, and so how far a row opens. */
export const actionsWidth = (totalWidth: number) => 2 * slotWidth(totalWidth);

type ListListCellActionProps = Pick<
  ListListCellActionsProps,
  'dragAnimatedValue' | 'totalWidth' | 'isOpen'
> & {
  order: number;
  icon: IconName;
  colors: { foreground: string; background: string };
  onPress: () => void;
  children: ReactNode;
};

/** One swipe button, on a background as wide as the window that slides in with the drag. */
function ListListCellAction({
  dragAnimatedValue,
  totalWidth,
  isOpen,
  order,
  icon,
  colors,
  onPress,
  children,
}: ListListCellActionProps) {
  const direction = useDirectionSign();
  const slide = useAnimatedStyle(() => {
    const half = Math.min(dragAnimatedValue.get(), totalWidth) / 2;
    return { transform: [{ translateX: -direction * order * half }] };
  });
  return (
    <Animated.View
      style={[styles.band, { width: totalWidth, backgroundColor: colors.background }, slide]}
    >
      <Pressable
        role="button"
        aria-hidden={!isOpen}
        tabIndex={isOpen ? 0 : -1}
        onPress={onPress}
        style={[styles.button, { width: slotWidth(totalWidth) }]}
      >
        <Icon name={icon} size={24} color={colors.foreground} />
        <Text weight="bold" size={12} color={colors} centered>
          {children}
        </Text>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  band: { position: 'absolute', start: '100%', top: 0, bottom: 0 },
  button: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
});
