import type { ReactElement } from 'react';
import type Animated from 'react-native-reanimated';
import type { AnimatedRef } from 'react-native-reanimated';
import { Advertisement } from '@/shell/advertisements/Advertisement';
import { AdvertisementPosition } from '@/shell/advertisements/definitions';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { SwipeGroup, useSwipeGroup } from '@/ui/rows/SwipeGroup';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList, type VirtualListProps } from '@/ui/rows/VirtualList';
import { VIEWABILITY_CONFIG } from '@/ui/rows/viewability';
import { useDimensions } from '@/ui/window/useDimensions';
import { type ListWrappedContainer, ListWrappedContainerType } from '../selectors';
import { LIST_LIST_CELL_HEIGHT } from './ListListCell';
import { type CellHandlers, ListListCellMenu } from './ListListCellMenu';
import { ListListEmpty } from './ListListEmpty';
import { ListListFooter } from './ListListFooter';
import { ListListHeader } from './ListListHeader';
import { ListListMode } from './ListListMode';

type ListProps = Omit<
  VirtualListProps<ListWrappedContainer>,
  'data' | 'renderItem' | 'ListHeaderComponent'
>;

type ListListProps = ListProps &
  CellHandlers & {
    mode: ListListMode;
    data: ListWrappedContainer[];
    ListHeaderComponent?: ReactElement;
    /** Receives the feed's scroll view, for tracking the scroll offset. */
    scrollRef?: AnimatedRef<Animated.ScrollView>;
    onPressCreateList: () => void;
    onFetchAgain: () => void;
    isFetchingMore: boolean;
    hasFetchedAll: boolean;
    hasFetchedOnce: boolean;
    hasNetworkError: boolean;
  };

/** The feed of the user's active or archived lists. */
export const ListList = (props: ListListProps) => (
  <SwipeGroup>
    <Feed {...props} />
  </SwipeGroup>
);

function Feed({
  mode,
  data,
  ListHeaderComponent,
  scrollRef,
  onPressList,
  onPressLongList,
  onOpenMenu,
  onPressMore,
  onPressArchive,
  onPressCreateList,
  onFetchAgain,
  isFetchingMore,
  hasFetchedAll,
  hasFetchedOnce,
  hasNetworkError,
  ...props
}: ListListProps) {
  const { reset } = useSwipeGroup();
  const { width } = useDimensions().window;

  return (
    <VirtualList
      ref={(list) => {
        scrollRef?.(list?.getNativeScrollRef());
      }}
      data={data}
      keyExtractor={(item, index) => ('id' in item ? item.id : `ad_${index}`)}
      getItemType={({ type }) => type}
      renderItem={({ item }) =>
        item.type === ListWrappedContainerType.Id ? (
          <ListListCellMenu
            totalWidth={width}
            mode={mode}
            listId={item.id}
            onPressList={onPressList}
            onPressLongList={onPressLongList}
            onOpenMenu={onOpenMenu}
            onPressMore={onPressMore}
            onPressArchive={onPressArchive}
          />
        ) : (
          <Advertisement position={AdvertisementPosition.Lists} />
        )
      }
      ItemSeparatorComponent={GenericSeparator}
      ListHeaderComponent={
        <>
          {mode === ListListMode.Unarchived && <ListListHeader />}
          {ListHeaderComponent}
        </>
      }
      ListEmptyComponent={
        <ListListEmpty
          mode={mode}
          hasFetchedOnce={hasFetchedOnce}
          hasNetworkError={hasNetworkError}
          onPressCreateList={onPressCreateList}
          onFetchAgain={onFetchAgain}
        />
      }
      ListFooterComponent={
        <ListListFooter
          mode={mode}
          loading={isFetchingMore}
          canShowButton={data.length > 0 && hasFetchedAll}
          onPressCreateList={onPressCreateList}
        />
      }
      // Otherwise a list that moves to the top is inserted above the viewport, where it isn't seen.
      maintainVisibleContentPosition={{ disabled: true }}
      onScroll={reset}
      drawDistance={useDrawDistance(LIST_LIST_CELL_HEIGHT)}
      viewabilityConfig={VIEWABILITY_CONFIG}
      {...props}
    />
  );
}
