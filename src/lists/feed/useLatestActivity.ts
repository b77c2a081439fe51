import type { ListActivity } from '@/api/records/lists';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { latestActivityText } from '../latestActivityText';

export function useLatestActivity() {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  return {
    formatLatestActivity: (activity: ListActivity, userId: string) =>
      latestActivityText(activity, userId, t, formatAmount),
  };
}
