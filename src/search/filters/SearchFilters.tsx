import { useRef } from 'react';
import { Keyboard, ScrollView, StyleSheet } from 'react-native';
import { ListSearchListItemsFilterId as Id } from '@/api/entities/enumerations';
import { useTranslation } from '@/localisation/useTranslation';
import { PRESS_DELAY, Pressable } from '@/platform/input/Pressable';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { type Filters, pickedCount } from '../form';
import type { FilterSheetProps, SearchFilterSheetHandle } from './FilterSheet';
import { checkCanShowCounter, SEARCH_FILTERS } from './filterTable';
import { SearchAmountSheet } from './SearchAmountSheet';
import { SearchCategoriesSheet } from './SearchCategoriesSheet';
import { SearchMembersSheet } from './SearchMembersSheet';
import { SearchPeriodSheet } from './SearchPeriodSheet';
import { SearchTypeSheet } from './SearchTypeSheet';

type SearchFiltersProps = Omit<FilterSheetProps, 'ref'> & { listId: string };

/** The strip of filter chips, and the sheets that they open. */
export function SearchFilters({ listId, ...form }: SearchFiltersProps) {
  const payers = useRef<SearchFilterSheetHandle>(null);
  const participants = useRef<SearchFilterSheetHandle>(null);
  const categories = useRef<SearchFilterSheetHandle>(null);
  const amount = useRef<SearchFilterSheetHandle>(null);
  const period = useRef<SearchFilterSheetHandle>(null);
  const type = useRef<SearchFilterSheetHandle>(null);
  const { filters } = form;

  return (
    <>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        style={styles.strip}
        contentContainerStyle={styles.chips}
      >
        <SearchFilter id={Id.Payers} filters={filters} onPress={() => payers.current?.present()} />
        <SearchFilter
          id={Id.Participants}
          filters={filters}
          onPress={() => participants.current?.present()}
        />
        <SearchFilter
          id={Id.Categories}
          filters={filters}
          onPress={() => categories.current?.present()}
        />
        <SearchFilter id={Id.Amount} filters={filters} onPress={() => amount.current?.present()} />
        <SearchFilter id={Id.Period} filters={filters} onPress={() => period.current?.present()} />
        <SearchFilter id={Id.Type} filters={filters} onPress={() => type.current?.present()} />
      </ScrollView>
      <SearchMembersSheet ref={payers} id={Id.Payers} listId={listId} {...form} />
      <SearchMembersSheet ref={participants} id={Id.Participants} listId={listId} {...form} />
      <SearchCategoriesSheet ref={categories} listId={listId} {...form} />
      <SearchAmountSheet ref={amount} listId={listId} {...form} />
      <SearchPeriodSheet ref={period} {...form} />
      <SearchTypeSheet ref={type} {...form} />
    </>
  );
}

function SearchFilter({ id, filters, onPress }: { id: Id; filters: Filters; onPress: () => void }) {
  const { t } = useTranslation();
  const { searchFilter } = useTheme().colors;
  const { label, track } = SEARCH_FILTERS[id];
  const count = pickedCount(filters, track);
  const resting = count > 0 ? searchFilter.selected : searchFilter.normal;
  const colors = (isPressed: boolean) => (isPressed ? searchFilter.pressed : resting);

  return (
    <Pressable
      role="button"
      // Phones read only the first of these, browsers only the second.
      accessibilityState={{ selected: count > 0 }}
      aria-pressed={count > 0}
      onPress={() => {
        Keyboard.dismiss();
        onPress();
      }}
      style={({ pressed }) => [styles.chip, { backgroundColor: colors(pressed).background }]}
    >
      {({ pressed }) => (
        <Text size={14} color={colors(pressed)} numberOfLines={1} style={pressed && PRESS_DELAY}>
          {count > 0 && checkCanShowCounter(id) ? `${t(label)} (${count})` : t(label)}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0 },
  chips: { gap: 8, paddingHorizontal: 16, paddingVertical: 12 },
  chip: { height: 36, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 18 },
});
