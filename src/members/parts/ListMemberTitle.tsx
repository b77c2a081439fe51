import { StyleSheet } from 'react-native';
import type { ListMemberContainer } from '@/api/records/members';
import { useTranslation } from '@/localisation/useTranslation';
import { QuicksandBold } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

/** Says how many members follow. */
export function ListMemberTitle({ items }: { items: ListMemberContainer[] }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const count = items.length;
  return (
    <QuicksandBold style={[styles.title, { color: colors.label.primary.foreground }]}>
      {count === 0 && t('general.members.none')}
      {count === 1 && t('general.members.one')}
      {count > 1 && t('general.members.other', { count })}
    </QuicksandBold>
  );
}

const styles = StyleSheet.create({ title: { fontSize: 18 } });
