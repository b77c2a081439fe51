import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Amount } from '@/api/records/amount';
import { useFormat } from '@/money/format/useFormat';
import { Text } from '@/ui/Text';
import { baseTheme } from '@/ui/theme/baseTheme';

type PayableDetailBlockProps = {
  avatars: ReactNode;
  title: string;
  amount?: Amount;
  isStruckThrough?: boolean;
  description?: string;
};

/** Who asks whom for how much, and for what. */
export function PayableDetailBlock({
  avatars,
  title,
  amount,
  isStruckThrough,
  description,
}: PayableDetailBlockProps) {
  const { formatAmount } = useFormat();
  const amountText = amount && formatAmount(amount);
  return (
    <View style={styles.block}>
      {avatars}
      <View style={styles.texts}>
        <Text centered role="heading" aria-level={2} numberOfLines={3}>
          {title}
        </Text>
        {amountText && (
          <Text
            size={46}
            centered
            numberOfLines={1}
            adjustsFontSizeToFit
            style={isStruckThrough && baseTheme.helpers.lineThrough}
          >
            {amountText}
          </Text>
        )}
        {description ? (
          <Text color="secondary" centered numberOfLines={1}>
            {description}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { minHeight: 240, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 16 },
  texts: { alignSelf: 'stretch', gap: 4 },
});
