import {
  // biome-ignore lint/style/noRestrictedImports: this is the wrapper
  FlashList,
  type FlashListProps,
  type FlashListRef,
  type ListRenderItem,
  type ListRenderItemInfo,
} from '@shopify/flash-list';
import { Component, type ReactNode, type Ref } from 'react';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ListCell } from '@/platform/views/ListCell';

export type VirtualListProps<Item> = FlashListProps<Item> & {
  renderItem: ListRenderItem<Item>;
  ref?: Ref<FlashListRef<Item>>;
};

// Otherwise FlashList draws two rows, measures them, draws the next two, and so on until the screen is full.
const FIRST_BATCH = { initialDrawBatchSize: 12 };

/** The FlashList behind every long list. A row that throws is left blank and reported. */
export function VirtualList<Item>({ renderItem, ...props }: VirtualListProps<Item>) {
  const renderRow: ListRenderItem<Item> = (info) => (
    <RowBoundary>
      <Row info={info} renderItem={renderItem} />
    </RowBoundary>
  );
  return (
    <FlashList
      CellRendererComponent={ListCell}
      renderItem={renderRow}
      overrideProps={FIRST_BATCH}
      {...props}
    />
  );
}

type RowProps<Item> = { info: ListRenderItemInfo<Item>; renderItem: ListRenderItem<Item> };

// A component, so that `renderItem` itself runs inside the boundary.
const Row = <Item,>({ info, renderItem }: RowProps<Item>) => renderItem(info);

type BoundaryProps = { children: ReactNode };
type BoundaryState = BoundaryProps & { hasFailed: boolean };

class RowBoundary extends Component<BoundaryProps, BoundaryState> {
  override state = { children: this.props.children, hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  // A recycled row gets a new try. Resetting it with a `key` would turn recycling off.
  static getDerivedStateFromProps({ children }: BoundaryProps, state: BoundaryState) {
    return children === state.children ? null : { children, hasFailed: false };
  }

  override componentDidCatch(error: unknown) {
    reportUnexpected(error);
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
