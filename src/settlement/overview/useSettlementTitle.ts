import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import type { ListSettlement } from '@/api/records/balances';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';

/** Titles the screen with the settlement's date. */
export function useSettlementTitle(settlement: ListSettlement | undefined) {
  const navigation = useNavigation();
  const { t } = useTranslation();
  const { formatDate } = useFormat();
  // The day of its creation can be another one in this time zone.
  const date = settlement?.settle.unique_name_attributes.date;
  const title = date
    ? t('signed_in.settlements.settlement_date', { date: formatDate(date) })
    : t('signed_in.settlements.full_settlement');
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
}
