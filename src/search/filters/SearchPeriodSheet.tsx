/*
 * Lets the user set the `period` filter by a preset or by two separate date fields. A preset
 * replaces both ends at once, while a field opens the date dialog for its own end and leaves the
 * other as it is. The period itself belongs to the parent and changes through `onChange`. Local
 * state holds just the day the presets count back from and the end being edited.
 */
import { format } from 'date-fns/format';
import { startOfToday } from 'date-fns/startOfToday';
import { isEqual } from 'es-toolkit/predicate';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dateToShortIsoString, shortIsoStringToDate } from '@/api/dates';
import { ListSearchListItemsFilterId } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { DateDialog } from '@/ui/calendar/DateDialog';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { NO_FILTERS } from '../form';
import { FilterSheet, type FilterSheetProps } from './FilterSheet';
import { FilterHeading, FilterRow } from './filterRows';
import { periodPresets } from './periodPresets';

/**
 * These are the keys of `period` and also the endings of the translation keys, so both must follow
 * a change here.
 */
const ENDS = ['from', 'to'] as const;

/**
 * The dialog takes its days as strings, and an end that is not set goes in as undefined.
 */
const toDay = (date: Date | null) => (date ? dateToShortIsoString(date) : undefined);

export function SearchPeriodSheet(sheet: FilterSheetProps) {
  const { t } = useTranslation();
  // Fixed, so that a picked preset keeps its tick after midnight.
  const [today] = useState(startOfToday);
  // Undefined means that the dialog is closed. While one end is edited, the other limits it: with
  // `from` on 3 May, the dialog for `to` gets 3 May as its minimum.
  const [editedEnd, setEditedEnd] = useState<(typeof ENDS)[number]>();
  const { period } = sheet.filters;

  return (
    <>
      <FilterSheet id={ListSearchListItemsFilterId.Period} {...sheet}>
        <View role="radiogroup" aria-label={t('search.sheets.period')}>
          {periodPresets(today).map((preset) => {
            // Compared by value, because the presets are built anew at each render and share no
            // object with the stored period. Dates chosen by hand tick a preset too when they
            // match it: on 31 May, 1 May to 31 May is the one of 30 days.
            const isSelected = isEqual(period, preset.period);
            return (
              <FilterRow
                key={preset.label}
                text={t(preset.label)}
                isSelected={isSelected}
                onPress={() =>
                  sheet.onChange({ period: isSelected ? NO_FILTERS.period : preset.period })
                }
              />
            );
          })}
        </View>
        <FilterHeading>{t('search.sheets.period_choose_period')}</FilterHeading>
        <View style={styles.fields}>
          {ENDS.map((end) => (
            <SearchPeriodField
              key={end}
              label={t(`search.sheets.period_${end}`)}
              value={period[end]}
              onPress={() => setEditedEnd(end)}
            />
          ))}
        </View>
      </FilterSheet>
      {editedEnd && (
        <DateDialog
          label={t(`search.sheets.period_${editedEnd}`)}
          currentDate={toDay(period[editedEnd])}
          minimumDate={editedEnd === 'to' ? toDay(period.from) : undefined}
          maximumDate={editedEnd === 'from' ? toDay(period.to) : undefined}
          onDateSelect={(day) =>
            sheet.onChange({ period: { ...period, [editedEnd]: shortIsoStringToDate(day) } })
          }
          onClose={() => setEditedEnd(undefined)}
        />
      )}
    </>
  );
}

type SearchPeriodFieldProps = { label: string; value: Date | null; onPress: () => void };

/**
 * Without a value the label is drawn large, like a placeholder; with one it shrinks to make room
 * for the date.
 */
function SearchPeriodField({ label, value, onPress }: SearchPeriodFieldProps) {
  const { normal } = useTheme().colors.field;
  return (
    <PressableOpacity
      onPress={onPress}
      style={[styles.field, { backgroundColor: normal.background }]}
    >
      <Text size={value ? 12 : 16} color={normal.placeholder} numberOfLines={1}>
        {label}
      </Text>
      {value && <Text numberOfLines={1}>{format(value, 'PP')}</Text>}
    </PressableOpacity>
  );
}

const styles = StyleSheet.create({
  fields: { flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingBottom: 12 },
  field: {
    flex: 1,
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 10,
  },
});
