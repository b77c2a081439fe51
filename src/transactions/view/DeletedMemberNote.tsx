import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { useTranslation } from '@/localisation/useTranslation';
import { Text } from '@/ui/Text';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';

export function DeletedMemberNote({ kind }: { kind: string }) {
  const { t } = useTranslation();
  const language = useAppLanguage();
  // German writes every noun with a capital.
  const noun = language === 'de' ? kind : kind.toLocaleLowerCase(language);
  const marginBottom = safeAreaBottomOffset(useSafeAreaInsets());
  return (
    <Text size={14} color="secondary" centered style={[styles.note, { marginBottom }]}>
      {t('errors.edit_deleted_member', { transaction_type: noun })}
    </Text>
  );
}

const styles = StyleSheet.create({
  note: { marginTop: 12, marginHorizontal: 24 },
});
