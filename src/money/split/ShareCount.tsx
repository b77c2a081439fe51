import { useTranslation } from '@/localisation/useTranslation';
import { Text } from '@/ui/Text';

/** The heading of a split, with the number of people who take part. */
export function ShareCount({ count }: { count: number }) {
  const { t } = useTranslation();
  return (
    <Text size={14} color="secondary">
      {count > 1
        ? t('general.split.other', { count })
        : t(count === 1 ? 'general.split.one' : 'general.split.none')}
    </Text>
  );
}
