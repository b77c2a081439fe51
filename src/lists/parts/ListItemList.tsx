import { useState } from 'react';
import { Platform } from 'react-native';
import type { ListItemContainer } from '@/api/records/listItems';
import { type ListItemSections, ListItemSectionType } from '@/state/transactions/listItemSections';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList, type VirtualListProps } from '@/ui/rows/VirtualList';
import { ListItemListCell } from './ListItemListCell';
import { ListItemListCellHeader1, ListItemListCellHeader2 } from './listItemHeadings';

/** The mean height of a cell and the two headings. */
const ROW_HEIGHT = 48;

/** FlashList lays out all the rows it gets, so it gets thousands of stored ones in portions. */
const PORTION = 100;

type Row = ListItemSections['items'][number];

type ListItemListProps = Omit<VirtualListProps<Row>, 'data' | 'renderItem'> & {
  sections: ListItemSections;
  onPress: (container: ListItemContainer) => void;
};

/** List items in one card per day, under headings for settlements and sticky ones for days. */
export function ListItemList({
  sections,
  onPress,
  onEndReached,
  ListFooterComponent,
  ...props
}: ListItemListProps) {
  const { items, indices1, indices2 } = sections;
  const [count, setCount] = useState(PORTION);
  const hasMore = items.length > count;

  return (
    <VirtualList
      data={items.slice(0, count)}
      // New items show below the first heading, because that one keeps its place.
      keyExtractor={({ key }, index) => (index === 0 ? 'top' : key)}
      getItemType={({ type }) => type}
      renderItem={({ item: row, index, target }) => {
        if (row.type === ListItemSectionType.Heading1) {
          return target === 'StickyHeader' ? null : <ListItemListCellHeader1 {...row.section} />;
        }
        if (row.type === ListItemSectionType.Heading2) {
          return <ListItemListCellHeader2 {...row.section} isSticky={target === 'StickyHeader'} />;
        }
        return (
          <ListItemListCell
            container={row.container}
            hasBorderBottomRadii={items[index + 1]?.type !== ListItemSectionType.Container}
            onPress={onPress}
          />
        );
      }}
      // A settlement's heading doesn't stick, but pushes away that of the last day above it.
      stickyHeaderIndices={[...indices1, ...indices2].filter((index) => index < count)}
      ListFooterComponent={hasMore ? undefined : ListFooterComponent}
      onEndReached={hasMore ? () => setCount(count + PORTION) : onEndReached}
      onEndReachedThreshold={hasMore ? 3 : undefined}
      // In browsers, new items must not move the rows that somebody reads further down.
      maintainVisibleContentPosition={{ disabled: Platform.OS !== 'web' }}
      drawDistance={useDrawDistance(ROW_HEIGHT)}
      {...props}
    />
  );
}
