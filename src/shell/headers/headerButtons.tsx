import { type ComponentProps, use } from 'react';
import { Platform, type PressableProps, StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { backButtonProps } from '@/platform/input/doubleClick';
import { ActionStartContext } from '@/ui/ActionStartContext';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon, type IconName } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type ButtonProps = Omit<PressableProps, 'children' | 'style'>;
type PlaceProps = { canGoBack?: boolean; tintColor?: string };

/** The back or close button. Like `createHeaderLeftLabel`, it is hidden unless `canGoBack`. */
export const createHeaderLeftIcon =
  (source: 'arrowLeft' | 'close', props: ButtonProps) =>
  ({ canGoBack, tintColor }: PlaceProps) =>
    canGoBack ? <HeaderLeftIcon source={source} color={tintColor} {...props} /> : null;

export const createHeaderLeftLabel =
  (text: string, props: ButtonProps) =>
  ({ canGoBack }: PlaceProps) =>
    canGoBack ? (
      <HeaderButton style={styles.left} {...props}>
        <HeaderLabel>{text}</HeaderLabel>
      </HeaderButton>
    ) : null;

/** An icon has no text, so `aria-label` is required. */
export const createHeaderRightIcon =
  (source: IconName, props: ButtonProps & { 'aria-label': string }) => () => (
    <HeaderButton style={[styles.right, styles.icon, styles.rightIcon]} {...props}>
      <HeaderIconImage source={source} />
    </HeaderButton>
  );

/** A text button that shows a spinner and ignores presses while `loading`. */
export const createHeaderRightLabel =
  (text: string, { loading, disabled, ...props }: ButtonProps & { loading?: boolean } = {}) =>
  () => (
    <HeaderButton
      aria-label={text}
      aria-busy={loading}
      disabled={disabled || loading}
      style={styles.right}
      {...props}
    >
      {loading ? <Spinner /> : <HeaderLabel isFaded={Boolean(disabled)}>{text}</HeaderLabel>}
    </HeaderButton>
  );

function HeaderButton({ onPress, ...props }: ComponentProps<typeof PressableOpacity>) {
  const onActionStart = use(ActionStartContext);
  return (
    <PressableOpacity
      hitSlop={HIT_SLOP}
      onPress={(event) => {
        onActionStart();
        onPress?.(event);
      }}
      {...props}
    />
  );
}

type HeaderLeftIconProps = ButtonProps & { source: 'arrowLeft' | 'close'; color?: string };

function HeaderLeftIcon({ source, color, ...props }: HeaderLeftIconProps) {
  const { t } = useTranslation();
  return (
    <HeaderButton
      aria-label={t(source === 'close' ? 'general.close' : 'general.back')}
      style={[styles.left, styles.icon]}
      {...(source === 'arrowLeft' && backButtonProps)}
      {...props}
    >
      <HeaderIconImage source={source} color={color} />
    </HeaderButton>
  );
}

function HeaderIconImage({ source, color }: { source: IconName; color?: string }) {
  const { colors } = useTheme();
  return <Icon name={source} size={20} color={color ?? colors.label.primary.foreground} />;
}

function HeaderLabel({ isFaded = false, children }: { isFaded?: boolean; children: string }) {
  return (
    <Text color={isFaded ? 'secondary' : 'primary'} numberOfLines={1}>
      {children}
    </Text>
  );
}

// Native headers already have a margin around their buttons.
const MARGIN = Platform.OS === 'web' ? 16 : 0;

const styles = StyleSheet.create({
  left: { marginStart: MARGIN },
  right: { marginEnd: MARGIN },
  icon: { width: 30, height: 30, alignItems: 'flex-start', justifyContent: 'center' },
  rightIcon: { alignItems: 'flex-end' },
});
