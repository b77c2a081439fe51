import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import type { Currency } from '@/money/currencies/table';
import { HIT_SLOP } from '@/ui/hitSlop';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';

type CurrencySelectInputProps = Omit<ComponentProps<typeof PressableOpacity>, 'children'> & {
  currency: Currency;
  /** The same sizes as the amount field next to it. */
  variant?: 'small' | 'regular';
};

/** The square button that shows a currency's code and opens a currency chooser. */
export function CurrencySelectInput({
  currency,
  variant = 'small',
  style,
  ...props
}: CurrencySelectInputProps) {
  const { t } = useTranslation();
  const { field } = useTheme().colors;
  return (
    <PressableOpacity
      aria-label={`${t('signed_in.list.create.currency')}: ${currency.iso_code}`}
      hitSlop={HIT_SLOP}
      pressedOpacity={0.2}
      style={[styles.button, styles[variant], { backgroundColor: field.normal.background }, style]}
      {...props}
    >
      <Text
        weight="bold"
        size={variant === 'small' ? 12 : 14}
        color={props.disabled ? field.disabled : 'highlight'}
        numberOfLines={1}
        adjustsFontSizeToFit
      >
        {currency.iso_code}
      </Text>
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  small: { width: 36, height: 36, borderRadius: 6 },
  regular: { width: 48, height: 48, borderRadius: 10 },
});
