import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Button, ButtonVariant } from './Button';
import { Icon } from './Icon';
import { Text } from './Text';
import { useTheme } from './theme/useTheme';

type ListTimeoutProps = {
  hasNetworkError: boolean;
  onFetchAgain: () => void;
  /** For a panel that stands for a whole screen: it fills the height and is centred in it. */
  centered?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Replaces its children with a message and a retry button after a network error. */
export function ListTimeout({
  hasNetworkError,
  onFetchAgain,
  centered,
  style,
  children,
}: ListTimeoutProps) {
  const { t } = useTranslation();
  const { primary } = useTheme().colors.label;
  if (!hasNetworkError) return children;
  return (
    <View style={[styles.panel, centered && styles.centered, style]}>
      <Icon name="syncError" size={60} color={primary.foreground} strokeWidth={1.5} />
      <Text weight="bold" size={22} centered>
        {t('errors.network_timeout.title')}
      </Text>
      <Text lineHeight={22} color="secondary" centered>
        {t('errors.network_timeout.description')}
      </Text>
      <Button variant={ButtonVariant.Tertiary} onPress={onFetchAgain} style={styles.button}>
        {t('errors.network_timeout.button')}
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { alignItems: 'center', gap: 12, paddingHorizontal: 16 },
  centered: { flexGrow: 1, justifyContent: 'center' },
  button: { marginTop: 12 },
});
