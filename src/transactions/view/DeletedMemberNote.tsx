import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { useLocale } from '@/state/useLocale';
import { Text } from '@/ui/Text';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';

export function DeletedMemberNote({ kind }: { kind: string }) {
  const { t } = useTranslation();
  const { locale } = useLocale();
  const marginBottom = safeAreaBottomOffset(useSafeAreaInsets());
  return (
    <Text size={14} color="secondary" centered style={[styles.note, { marginBottom }]}>
      {t('errors.edit_deleted_member', { transaction_type: kind.toLocaleLowerCase(locale) })}
    </Text>
  );
}

const styles = StyleSheet.create({
  note: { marginTop: 12, marginHorizontal: 24 },
});
