import { StyleSheet, View } from 'react-native';
import { ListSearchListItemsFilterId } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { DECIMAL_SEPARATOR, sanitizer, useDecimalSeparator } from '@/money/calculator/helpers';
import { OFormInput } from '@/money/forms/OFormInput';
import { BottomSheetTextInput } from '@/platform/views/BottomSheet';
import { FilterSheet, type FilterSheetProps } from './FilterSheet';

const BOUNDS = ['min', 'max'] as const;

export function SearchAmountSheet(sheet: FilterSheetProps) {
  const { t } = useTranslation();
  const separator = useDecimalSeparator();
  const { amount } = sheet.filters;

  return (
    <FilterSheet id={ListSearchListItemsFilterId.Amount} {...sheet}>
      <View style={styles.fields}>
        {BOUNDS.map((bound) => (
          <OFormInput
            key={bound}
            externalInput={BottomSheetTextInput}
            placeholder={t(`search.sheets.amount_${bound}`)}
            persistentPlaceholder
            keyboardType="decimal-pad"
            autoCorrect={false}
            submitBehavior="submit"
            value={amount[bound]?.replace(DECIMAL_SEPARATOR, separator)}
            onChangeText={(text) =>
              sheet.onChange({ amount: { ...amount, [bound]: sanitizer(text) || null } })
            }
            style={styles.field}
          />
        ))}
      </View>
    </FilterSheet>
  );
}

const styles = StyleSheet.create({
  fields: { flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingTop: 16 },
  field: { flex: 1 },
});
