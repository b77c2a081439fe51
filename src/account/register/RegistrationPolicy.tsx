import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { QuicksandMedium } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { PolicyLinks } from './PolicyLinks';

/** The terms and privacy notice on the registration screens. */
export function RegistrationPolicy() {
  const { t } = useTranslation();
  const { foreground: color } = useTheme().colors.label.secondary;
  return (
    <View style={styles.column}>
      <QuicksandMedium style={[styles.text, { color }]}>
        {t('signed_out.register.policy_first_line')}
      </QuicksandMedium>
      <PolicyLinks color={color} style={styles.text} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: 'center', marginVertical: 28 },
  text: { fontSize: 12, lineHeight: 18 },
});
