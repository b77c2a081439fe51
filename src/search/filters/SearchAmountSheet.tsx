import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ListSearchListItemsFilterId } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { useCalculatorHelpers } from '@/money/calculator/helpers';
import { findByIsoOrDefault } from '@/money/currencies/currency';
import { OFormInput } from '@/money/forms/OFormInput';
import { BottomSheetTextInput } from '@/platform/views/BottomSheet';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { FilterSheet, type FilterSheetProps } from './FilterSheet';

const BOUNDS = ['min', 'max'] as const;

export function SearchAmountSheet({ listId, ...sheet }: FilterSheetProps & { listId: string }) {
  const { t } = useTranslation();
  const currency = useAppSelector((state) => selectList(state, listId)?.list.currency);
  const { amount } = sheet.filters;

  return (
    <FilterSheet id={ListSearchListItemsFilterId.Amount} {...sheet}>
      <View style={styles.fields}>
        {BOUNDS.map((bound) => (
          <SearchAmountField
            key={bound}
            currency={currency}
            placeholder={t(`search.sheets.amount_${bound}`)}
            value={amount[bound]}
            onChange={(value) => sheet.onChange({ amount: { ...amount, [bound]: value } })}
            onSubmit={bound === 'max' ? () => sheet.ref.current?.close() : undefined}
          />
        ))}
      </View>
    </FilterSheet>
  );
}

type SearchAmountFieldProps = {
  currency: string | undefined;
  placeholder: string;
  /** With "." before the decimals. */
  value: string | null;
  onChange: (value: string | null) => void;
  onSubmit?: () => void;
};

function SearchAmountField({
  currency,
  placeholder,
  value,
  onChange,
  onSubmit,
}: SearchAmountFieldProps) {
  const { changeAmount, read, localize } = useCalculatorHelpers(findByIsoOrDefault(currency));
  const [typed, setTyped] = useState('');
  const toBound = (text: string) => read(text) || null;
  // The reset link changes the value while the field keeps the focus.
  const shown = typed && toBound(typed) === value ? typed : localize(value ?? '');

  return (
    <OFormInput
      externalInput={BottomSheetTextInput}
      placeholder={placeholder}
      persistentPlaceholder
      keyboardType="decimal-pad"
      autoCorrect={false}
      value={shown}
      onChangeText={(text) => {
        const amount = changeAmount(shown, text);
        setTyped(amount);
        onChange(toBound(amount));
      }}
      onBlur={() => setTyped('')}
      onSubmitEditing={onSubmit}
      style={styles.field}
    />
  );
}

const styles = StyleSheet.create({
  fields: { flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingTop: 16 },
  field: { flex: 1 },
});
