import { useState } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { EXCHANGE_RATE_PRECISION } from '@/api/limits';
import { useTranslation } from '@/localisation/useTranslation';
import { findByIso } from '@/money/currencies/currency';
import type { Currency } from '@/money/currencies/table';
import { CurrencySymbolStyle } from '@/money/format/amounts';
import { useFormat } from '@/money/format/useFormat';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type ViewTransactionConversionProps = { from: string; to: string; rate: number };

/** The rate between two currencies, like "USD 1.00 = EUR 0.912345", with an explanation. */
export function ViewTransactionConversion({ from, to, rate }: ViewTransactionConversionProps) {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const { highlight } = useTheme().colors.icon;
  const [isExplained, setIsExplained] = useState(false);

  const source = findByIso(from);
  const target = findByIso(to);
  if (!source || !target) return null;

  const write = (units: number, { iso_code, subunit_to_unit }: Currency) =>
    formatAmount(
      { fractional: units * subunit_to_unit, currency: iso_code },
      { currencySymbol: CurrencySymbolStyle.ISO, precision: EXCHANGE_RATE_PRECISION },
    );

  return (
    <View style={styles.column}>
      <View style={styles.line}>
        <Text size={14} color="secondary" style={styles.rate}>
          {`${write(1, source)} = ${write(rate, target)}`}
        </Text>
        <PressableOpacity
          aria-label={t('general.more_info')}
          aria-expanded={isExplained}
          onPress={() => setIsExplained(!isExplained)}
          style={styles.info}
        >
          <Icon name="info" size={16 * PixelRatio.getFontScale()} color={highlight.foreground} />
        </PressableOpacity>
      </View>
      {isExplained && (
        <Text size={14} color="secondary">
          {t('signed_in.expenses.conversion_description')}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  rate: { flex: 1 },
  info: { margin: -12, padding: 12 },
});
