import { StyleSheet } from 'react-native';
import type { OAuthProvider } from '@/api/records/users';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

export function ProviderLogo({ provider }: { provider: OAuthProvider }) {
  const { apple } = useTheme().colors.icon;
  if (provider === 'apple') return <Icon name="apple" size={22} color={apple.foreground} />;
  if (provider !== 'google') return null;
  // A plain letter, because we may not ship Google's logo.
  return (
    <Text
      weight="bold"
      size={22}
      lineHeight={26}
      color="highlight"
      centered
      aria-hidden
      maxFontSizeMultiplier={1}
      style={styles.letter}
    >
      G
    </Text>
  );
}

const styles = StyleSheet.create({ letter: { width: 22 } });
