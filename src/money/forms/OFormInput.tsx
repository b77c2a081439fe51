import { type ReactElement, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useIsRightToLeft } from '@/platform/device/layoutDirection';
import { HIT_SLOP } from '@/ui/hitSlop';
import { Icon, type IconName } from '@/ui/Icon';
import { QuicksandMedium, Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { ErrorMessage } from './ErrorMessage';
import { OInput, type OInputProps } from './OInput';

export type OFormInputProps = Omit<OInputProps, 'value' | 'style'> & {
  value?: string | null;
  /** Moves the placeholder above the text instead of hiding it. */
  persistentPlaceholder?: boolean;
  /** A symbol shown to the left of the text, as in all amounts. */
  currency?: string;
  rightIcon?: IconName | ReactElement;
  /** The icon button's label for screen readers. */
  rightIconLabel?: string;
  onPressRightIcon?: () => void;
  errorMessage?: string;
  /** Only dims the field. Use `editable` to block editing. */
  disabled?: boolean;
  variant?: 'regular' | 'small';
  style?: StyleProp<ViewStyle>;
};

/** A form's text field with placeholder, currency symbol, icon and error message. */
export function OFormInput({
  value,
  placeholder,
  persistentPlaceholder = false,
  currency,
  rightIcon,
  rightIconLabel,
  onPressRightIcon,
  errorMessage,
  disabled = false,
  trimText = false,
  variant = 'regular',
  onFocus,
  onBlur,
  style,
  ...props
}: OFormInputProps) {
  const { field } = useTheme().colors;
  const isRightToLeft = useIsRightToLeft();
  const [isSelected, setIsSelected] = useState(false);
  const [iconWidth, setIconWidth] = useState(0);

  const look = disabled ? field.disabled : field.normal;
  const sizes = variant === 'regular' ? regular : small;
  const { background } = errorMessage ? field.error : field.normal;

  return (
    <View style={[styles.column, style]}>
      <View
        style={[
          styles.box,
          sizes.box,
          { backgroundColor: background },
          isRightToLeft && Boolean(currency) && [styles.mirrored, { paddingEnd: sizes.space }],
        ]}
      >
        {persistentPlaceholder && (
          <FloatingPlaceholder
            text={placeholder}
            isRaised={isSelected || Boolean(value)}
            color={look.placeholder.foreground}
            style={sizes.placeholder}
          />
        )}
        {currency ? (
          <Text color={value ? field.normal : field.normal.placeholder}>{currency}</Text>
        ) : null}
        <OInput
          aria-label={persistentPlaceholder ? placeholder : undefined}
          hitSlop={HIT_SLOP}
          // Spread, because `aria-invalid` is web-only and missing from React Native's types.
          {...{ 'aria-invalid': Boolean(errorMessage) }}
          {...props}
          value={value ?? ''}
          placeholder={persistentPlaceholder ? undefined : placeholder}
          trimText={trimText}
          onFocus={(event) => {
            setIsSelected(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setIsSelected(false);
            onBlur?.(event);
          }}
          style={[
            styles.input,
            persistentPlaceholder && styles.belowPlaceholder,
            { color: look.foreground, paddingEnd: iconWidth + sizes.space },
          ]}
        />
        {rightIcon ? (
          <Pressable
            role="button"
            aria-label={rightIconLabel}
            onPress={onPressRightIcon}
            onLayout={({ nativeEvent }) => setIconWidth(nativeEvent.layout.width)}
            style={styles.rightIcon}
          >
            {typeof rightIcon === 'string' ? (
              <Icon name={rightIcon} size={22} color={field.normal.foreground} />
            ) : (
              rightIcon
            )}
          </Pressable>
        ) : null}
      </View>
      {errorMessage ? <ErrorMessage>{errorMessage}</ErrorMessage> : null}
    </View>
  );
}

const AnimatedText = Animated.createAnimatedComponent(QuicksandMedium);

type FloatingPlaceholderProps = {
  text?: string;
  isRaised: boolean;
  color: string;
  style: typeof regular.placeholder;
};

function FloatingPlaceholder({ text, isRaised, color, style }: FloatingPlaceholderProps) {
  const place = useAnimatedStyle(() => ({
    fontSize: withTiming(isRaised ? 12 : 16, { duration: 125 }),
    transform: [{ translateY: withTiming(isRaised ? -8 : 0, { duration: 125 }) }],
  }));
  return (
    <AnimatedText
      aria-hidden
      numberOfLines={1}
      style={[styles.placeholder, style, { color }, place]}
    >
      {text}
    </AnimatedText>
  );
}

const regular = {
  box: { height: 48, borderRadius: 10, paddingStart: 16 },
  placeholder: { top: 14, insetInline: 16 },
  space: 16,
};
const small = {
  box: { height: 36, borderRadius: 6, paddingStart: 8 },
  placeholder: { top: 8, insetInline: 8 },
  space: 8,
};

const styles = StyleSheet.create({
  column: { marginBottom: 12, gap: 4 },
  box: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  mirrored: { flexDirection: 'row-reverse' },
  placeholder: { position: 'absolute', pointerEvents: 'none' },
  input: { flex: 1, alignSelf: 'stretch', minWidth: 0 },
  belowPlaceholder: { paddingTop: 14 },
  rightIcon: {
    position: 'absolute',
    end: 0,
    height: '100%',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
});
