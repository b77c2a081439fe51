/*
 * Edits two filters in one sheet: any number of types as checkboxes, and at most one status as a
 * radio group. Both are read from the parent's filters, and each tap sends just the field it
 * changes, so the other keeps its value.
 */
import { xor } from 'es-toolkit/array';
import { View } from 'react-native';
import { ListSearchListItemsFilterId, ListSearchListItemsType } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { FilterSheet, type FilterSheetProps } from './FilterSheet';
import { FilterHeading, FilterRow } from './filterRows';

export function SearchTypeSheet(sheet: FilterSheetProps) {
  const { t } = useTranslation();
  // `settled` has three states: true, false, and null for no choice. It must be compared with
  // `===`, as false is a real pick; pressing the selected status sets null again.
  const { types, settled } = sheet.filters;

  return (
    <FilterSheet id={ListSearchListItemsFilterId.Type} {...sheet}>
      {Object.values(ListSearchListItemsType).map((type) => (
        <FilterRow
          key={type}
          role="checkbox"
          text={t(`search.sheets.type_${type}`)}
          isSelected={types.includes(type)}
          onPress={() => sheet.onChange({ types: xor(types, [type]) })}
        />
      ))}
      <FilterHeading>{t('search.sheets.status')}</FilterHeading>
      <GenericSeparator />
      <View role="radiogroup" aria-label={t('search.sheets.status')}>
        {[false, true].map((value) => (
          <FilterRow
            key={String(value)}
            text={t(value ? 'search.sheets.status_settled' : 'search.sheets.status_unsettled')}
            isSelected={settled === value}
            onPress={() => sheet.onChange({ settled: settled === value ? null : value })}
          />
        ))}
      </View>
    </FilterSheet>
  );
}
