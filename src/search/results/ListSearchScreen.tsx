/*
 * Holds the query and the filters being edited and connects them to the search, the filter sheets
 * and the result list. Typing and picking change only local state; a request starts when the query
 * is submitted, a changed filter is confirmed, or the user refreshes or retries. The search object
 * reports progress and failure back, and the results are drawn by the list below.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { SearchInput } from '@/money/forms/SearchInput';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useStableCallback } from '@/state/useStableCallback';
import { useFreshCategories } from '@/transactions/useFreshCategories';
import { HIT_SLOP } from '@/ui/hitSlop';
import { ListTimeout } from '@/ui/ListTimeout';
import { Page, PageVariant } from '@/ui/Page';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { safeAreaTopOffset } from '@/ui/window/safeAreaOffsets';
import { SearchFilters } from '../filters/SearchFilters';
import { type Filters, NO_FILTERS } from '../form';
import { ListSearchListItemList, type ResultList } from './ListSearchListItemList';
import { useListSearch } from './useListSearch';

export function ListSearchScreen({ navigation, route }: ScreenProps<'ListSearch'>) {
  const { listId } = route.params;
  const { t } = useTranslation();
  const { item } = useTheme().colors.list;
  const insets = useSafeAreaInsets();
  const search = useListSearch(listId);
  // Runs at each focus, so a search can be taken up again after another screen was open above this
  // one. The callback has to be stable, since the effect runs again whenever it gets a new
  // function.
  useFocusEffect(useStableCallback(search.resume));
  useFreshCategories();

  const [query, setQuery] = useState('');
  const [filters, setFilters] = useState(NO_FILTERS);
  const input = useRef<TextInput>(null);
  const list = useRef<ResultList>(null);

  // These keep their identity, so that typing redraws neither the results nor the filters.
  const submit = useStableCallback(async (isRefresh: boolean) => {
    // Sends what the fields hold now. A retry comes through here too, so it uses edits made since
    // the failed attempt.
    const isStored = await search.start({ query, filters }, isRefresh);
    // Scrolls only if the answer was stored, so an attempt that stored nothing leaves the position
    // alone. The list may not be mounted, hence the optional call.
    if (isStored) list.current?.scrollToOffset({ offset: 0, animated: false });
  });
  const handleFilterSubmit = useStableCallback(() => {
    // Closing a sheet without a change sends nothing. The promise is deliberately not awaited.
    if (search.isChanged({ query, filters })) void submit(false);
  });
  // Merges into the current state, not into the rendered one, so two changes before a redraw are
  // both kept. A sheet passes just the fields it changes.
  const changeFilters = (changes: Partial<Filters>) =>
    setFilters((current) => ({ ...current, ...changes }));

  // Leaves the filters and the results of the last search in place.
  function clearQuery() {
    setQuery('');
    input.current?.focus();
  }

  // Clears the search, the filters and the query together but starts no new search. It ends with
  // the focus in the field, ready for typing.
  function reset() {
    search.reset();
    setFilters(NO_FILTERS);
    clearQuery();
  }

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <View style={[styles.queryRow, { paddingTop: safeAreaTopOffset(insets) }]}>
        <SearchInput
          ref={input}
          hasIcon
          placeholder={t('search.input.placeholder')}
          value={query}
          isLoading={search.isSearching}
          onChangeText={setQuery}
          onSubmitEditing={() => submit(false)}
          onQueryReset={clearQuery}
          style={[styles.query, { backgroundColor: item.normal.background }]}
        />
        <PressableOpacity hitSlop={HIT_SLOP} onPress={() => navigation.goBack()}>
          <Text numberOfLines={1}>{t('general.cancel')}</Text>
        </PressableOpacity>
      </View>
      <SearchFilters
        listId={listId}
        filters={filters}
        onChange={changeFilters}
        onSubmit={handleFilterSubmit}
      />
      <ListTimeout
        hasNetworkError={search.hasFailed}
        onFetchAgain={() => submit(false)}
        style={styles.timeout}
      >
        <ListSearchListItemList
          ref={list}
          listId={listId}
          search={search}
          onRefresh={() => submit(true)}
          onReset={reset}
        />
      </ListTimeout>
    </Page>
  );
}

const styles = StyleSheet.create({
  queryRow: { flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 16 },
  query: { flex: 1, height: 40, paddingStart: 11, borderRadius: 12 },
  timeout: { paddingTop: 60 },
});
