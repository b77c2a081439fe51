import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { CloseBadge } from '@/ui/controls/CloseBadge';
import { Icon } from '@/ui/Icon';
import { Spinner } from '@/ui/Spinner';
import { useTheme } from '@/ui/theme/useTheme';
import { OInput, type OInputProps } from './OInput';

const FADE_IN = FadeIn.duration(150);
const FADE_OUT = FadeOut.duration(150);

type SearchInputProps = Omit<OInputProps, 'style'> & {
  isLoading: boolean;
  hasIcon?: boolean;
  onQueryReset: () => void;
  style?: StyleProp<ViewStyle>;
};

/** A query field that takes the focus. It ends in a spinner or a clear button. */
export function SearchInput({
  isLoading,
  hasIcon = false,
  onQueryReset,
  style,
  ...props
}: SearchInputProps) {
  const { t } = useTranslation();
  const { normal, close } = useTheme().colors.field;
  const hasText = Boolean(props.value);

  return (
    <View style={[styles.box, { backgroundColor: normal.background }, style]}>
      {hasIcon && <Icon name="search" size={18} color={normal.placeholder.foreground} />}
      <OInput
        aria-label={props.placeholder}
        autoFocus
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        keyboardType="web-search"
        returnKeyType="search"
        trimText={false}
        style={[styles.input, (isLoading || hasText) && styles.beforeEnd]}
        {...props}
      />
      {isLoading && (
        <Animated.View entering={FADE_IN} exiting={FADE_OUT} style={styles.end}>
          <Spinner />
        </Animated.View>
      )}
      {!isLoading && hasText && (
        <Animated.View entering={FADE_IN} exiting={FADE_OUT} style={styles.end}>
          <CloseBadge
            aria-label={t('general.clear')}
            size={18}
            colors={close}
            onPress={onQueryReset}
          />
        </Animated.View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingStart: 16,
    borderRadius: 10,
  },
  input: { flex: 1, alignSelf: 'stretch', minWidth: 0 },
  beforeEnd: { paddingEnd: 48 },
  end: {
    position: 'absolute',
    end: 0,
    width: 48,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
