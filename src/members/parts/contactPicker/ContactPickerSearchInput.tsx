import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { OInput, type OInputProps } from '@/money/forms/OInput';
import { Spinner } from '@/ui/Spinner';
import { useTheme } from '@/ui/theme/useTheme';
import { CloseBadge } from './CloseBadge';

const FADE_IN = FadeIn.duration(150);
const FADE_OUT = FadeOut.duration(150);

type ContactPickerSearchInputProps = OInputProps & { isLoading: boolean; onQueryReset: () => void };

export function ContactPickerSearchInput({
  isLoading,
  onQueryReset,
  ...props
}: ContactPickerSearchInputProps) {
  const { t } = useTranslation();
  const { normal, close } = useTheme().colors.field;
  const placeholder = t('signed_in.contact_picker.input.placeholder');

  return (
    <View style={[styles.box, { backgroundColor: normal.background }]}>
      <OInput
        aria-label={placeholder}
        placeholder={placeholder}
        autoFocus
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        keyboardType="web-search"
        returnKeyType="search"
        trimText={false}
        style={styles.input}
        {...props}
      />
      {isLoading && (
        <Animated.View entering={FADE_IN} exiting={FADE_OUT} style={styles.end}>
          <Spinner />
        </Animated.View>
      )}
      {!isLoading && props.value !== '' && (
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
  box: { height: 48, marginHorizontal: 16, borderRadius: 10 },
  input: { flex: 1, paddingStart: 16, paddingEnd: 48 },
  end: {
    position: 'absolute',
    end: 0,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
