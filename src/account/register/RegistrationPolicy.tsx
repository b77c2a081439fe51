import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Text } from '@/ui/Text';
import { PolicyLinks } from './PolicyLinks';

/** The terms and privacy notice on the registration screens. */
export function RegistrationPolicy() {
  const { t } = useTranslation();
  return (
    <View style={styles.column}>
      <Text size={12} lineHeight={18} color="secondary" centered>
        {t('signed_out.register.policy_first_line')}
      </Text>
      <PolicyLinks size={12} lineHeight={18} color="secondary" />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', marginVertical: 28 },
});
