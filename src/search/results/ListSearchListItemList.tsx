/*
 * Draws the results of a list search, with a count and a reset link above them and a loading
 * footer below. The rows come from the store, while the progress flags, the total and the paging
 * callback come from the `search` object of the screen. Refresh and reset are handed up to the
 * parent, and pressing a row opens its transaction.
 */
import type { FlashListRef } from '@shopify/flash-list';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ListItemList } from '@/lists/parts/ListItemList';
import { transactionRoute } from '@/lists/transactionRoute';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppNavigation } from '@/shell/routing/useAppNavigation';
import { useAppSelector } from '@/state/hooks';
import type { ListItemSections } from '@/state/transactions/listItemSections';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { Loader } from '@/ui/Loader';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { TextLink } from '@/ui/TextLink';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { hiddenResultsSelector, selectListSearchListItems } from '../selectors';
import type { ListSearch } from './useListSearch';

/**
 * The handle through which the screen scrolls the list, typed by the elements that the sections
 * hold.
 */
export type ResultList = FlashListRef<ListItemSections['items'][number]>;

type ListSearchListItemListProps = {
  ref: Ref<ResultList>;
  listId: string;
  search: ListSearch;
  onRefresh: () => void;
  onReset: () => void;
};

export function ListSearchListItemList({
  ref,
  listId,
  search,
  onRefresh,
  onReset,
}: ListSearchListItemListProps) {
  const navigation = useAppNavigation();
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  const sections = useAppSelector((state) => selectListSearchListItems(state, listId));
  // The total comes from the search and the hidden results from the store, so they are subtracted
  // here: 5 found with 1 hidden shows 4.
  const resultCount = search.totalSearchResults - useAppSelector(hiddenResultsSelector);
  // `isBusy` also guards the pull to refresh, which does nothing while it is set. Until all pages
  // are in, the footer keeps its height of 60, so its spinner comes and goes without moving the
  // rows.
  const { hasAnswer, hasFetchedAll, isBusy, isFetchingMore, isRefreshing } = search;

  // Without this, the empty list would say that nothing was found before any answer had come. When
  // no search is busy, the result is false, which React draws as nothing. The return has to stay
  // below the hooks, as they must run in the same order at each render.
  if (!hasAnswer) return isBusy && <Loader />;

  return (
    <ListItemList
      ref={ref}
      sections={sections}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ paddingBottom }}
      refreshControl={
        <RefreshControl refreshing={isRefreshing} onRefresh={() => !isBusy && onRefresh()} />
      }
      ListHeaderComponent={<SearchListHeader totalSearchResults={resultCount} onPress={onReset} />}
      ListEmptyComponent={<SearchListEmpty />}
      ListFooterComponent={
        hasFetchedAll ? undefined : (
          <View style={styles.footer}>{isFetchingMore && <Spinner />}</View>
        )
      }
      onEndReached={search.onEndReached}
      onPress={(container) => navigation.navigate('Transaction', transactionRoute(container))}
    />
  );
}

type SearchListHeaderProps = { totalSearchResults: number; onPress: () => void };

/**
 * With a count of 0 the text stays empty, but the reset link remains. One result has its own
 * translation key, as the other key takes a number.
 */
function SearchListHeader({ totalSearchResults: count, onPress }: SearchListHeaderProps) {
  const { t } = useTranslation();
  return (
    <View style={styles.header}>
      <Text size={14} aria-live="polite">
        {count > 0 && (count === 1 ? t('search.list.result') : t('search.list.results', { count }))}
      </Text>
      <TextLink role="button" size={14} onPress={onPress}>
        {t('search.list.reset')}
      </TextLink>
    </View>
  );
}

/**
 * Shown only after an answer without rows. The emoji is decoration, so it is hidden from screen
 * readers.
 */
function SearchListEmpty() {
  const { t } = useTranslation();
  return (
    <View style={styles.empty}>
      <Text size={34} aria-hidden>
        🧐
      </Text>
      <Text weight="bold" size={22} centered>
        {t('search.empty.title')}
      </Text>
      <Text color="secondary" lineHeight={22} centered>
        {t('search.empty.description')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  footer: { height: 60, justifyContent: 'center' },
  empty: { maxWidth: 275, alignSelf: 'center', alignItems: 'center', gap: 12, paddingTop: 60 },
});
