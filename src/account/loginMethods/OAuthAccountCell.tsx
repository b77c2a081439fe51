import { PixelRatio, StyleSheet } from 'react-native';
import type { OAuthAccount } from '@/api/records/users';
import { Icon } from '@/ui/Icon';
import { PressableRow } from '@/ui/rows/PressableRow';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { ProviderLogo } from './ProviderLogo';
import { providerName } from './providerName';

type OAuthAccountCellProps = { account: OAuthAccount; onPress?: () => void };

/** A connected Google or Apple account. */
export function OAuthAccountCell({ account, onPress }: OAuthAccountCellProps) {
  const { provider, profile_data } = account.oauth_account;
  const { success } = useTheme().colors.icon;
  return (
    <PressableRow
      aria-label={`${providerName(provider)}, ${profile_data.email}`}
      disabled={!onPress}
      onPress={onPress}
      style={styles.row}
    >
      <ProviderLogo provider={provider} />
      <Text lineHeight={26} numberOfLines={1} style={styles.email}>
        {profile_data.email}
      </Text>
      <Icon name="checkCircle" size={24 * PixelRatio.getFontScale()} color={success.foreground} />
    </PressableRow>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 12, paddingHorizontal: 10, borderRadius: 6 },
  email: { flex: 1 },
});
