import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from './Button';
import { Icon } from './Icon';
import { QuicksandBold, QuicksandMedium } from './Text';
import { useTheme } from './theme/useTheme';

type ListTimeoutProps = {
  hasNetworkError: boolean;
  onFetchAgain: () => void;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Replaces its children with a message and a retry button after a network error. */
export function ListTimeout({ hasNetworkError, onFetchAgain, style, children }: ListTimeoutProps) {
  const { t } = useTranslation();
  const { primary, secondary } = useTheme().colors.label;
  if (!hasNetworkError) return children;
  return (
    <View style={[styles.panel, style]}>
      <Icon name="syncError" size={60} color={primary.foreground} strokeWidth={1.5} />
      <QuicksandBold style={[styles.title, { color: primary.foreground }]}>
        {t('errors.network_timeout.title')}
      </QuicksandBold>
      <QuicksandMedium style={[styles.description, { color: secondary.foreground }]}>
        {t('errors.network_timeout.description')}
      </QuicksandMedium>
      <Button variant={ButtonVariant.Tertiary} onPress={onFetchAgain} style={styles.button}>
        {t('errors.network_timeout.button')}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  title: { fontSize: 22, textAlign: 'center' },
  description: { fontSize: 16, lineHeight: 22, textAlign: 'center' },
  button: { marginTop: 12 },
});
