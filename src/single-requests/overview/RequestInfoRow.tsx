import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { useClock } from '@/state/useClock';
import { Icon } from '@/ui/Icon';
import { PAGE_COLUMN } from '@/ui/Page';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { endingOf, type RequestOverview } from './requestOverview';
import { SinglePaymentRequestImage } from './SinglePaymentRequestImage';

/** What has been paid, the request's picture, and how it ended or how long it still runs. */
export function RequestInfoRow({ overview }: { overview: RequestOverview }) {
  const { request } = overview;
  const { t } = useTranslation();
  const { formatAmount, formatDateToDaysAgo } = useFormat();
  const timeLeft = useClock(() => formatDateToDaysAgo(request.expiresAt * 1000));
  const { container, border, label } = useTheme().colors;
  const ending = endingOf(overview);

  return (
    <View
      style={[
        styles.band,
        { backgroundColor: container.secondary.background, borderColor: border.primary },
      ]}
    >
      <View style={styles.row}>
        <View style={styles.side}>
          <Figure name={t('signed_in.single_payment_request.total_paid')}>
            {formatAmount(request.totalAmountPaid)}
          </Figure>
        </View>
        <SinglePaymentRequestImage request={request} />
        <View style={[styles.side, styles.end]}>
          {ending ? (
            <View role="status" style={styles.state}>
              {ending === 'paid' && (
                <Icon name="checkCircle" size={12} color={label.secondary.foreground} />
              )}
              <Text weight="bold" size={12} color="secondary">
                {t(`signed_in.awaiting.${ending}`, { paid: request.totalPayablesPaid })}
              </Text>
            </View>
          ) : (
            request.expiresAt > 0 && (
              <Figure name={t('signed_in.single_payment_request.expires_in')}>{timeLeft}</Figure>
            )
          )}
        </View>
      </View>
    </View>
  );
}

const Figure = ({ name, children }: { name: string; children: string }) => (
  <>
    <Text size={14} color="secondary" numberOfLines={1} adjustsFontSizeToFit>
      {name}
    </Text>
    <Text numberOfLines={1} adjustsFontSizeToFit>
      {children}
    </Text>
  </>
);

const styles = StyleSheet.create({
  band: { borderTopWidth: StyleSheet.hairlineWidth, borderBottomWidth: StyleSheet.hairlineWidth },
  row: {
    ...PAGE_COLUMN,
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  side: { flex: 1, gap: 2 },
  end: { alignItems: 'flex-end' },
  state: { flexDirection: 'row', alignItems: 'center', gap: 4 },
});
