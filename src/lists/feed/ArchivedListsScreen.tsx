import { RefreshControl } from '@/ui/controls/RefreshControl';
import { Page, PageVariant } from '@/ui/Page';
import { useListsView } from '../useListsView';
import { ListList } from './ListList';
import { ListListMode } from './ListListMode';
import { useListActions } from './useListActions';

export function ArchivedListsScreen() {
  const { feedProps, refreshProps } = useListsView({ archived: true });
  const { actionSheet, ...actions } = useListActions(ListListMode.Archived);
  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <ListList
        mode={ListListMode.Archived}
        refreshControl={<RefreshControl {...refreshProps} />}
        {...feedProps}
        {...actions}
      />
      {actionSheet}
    </Page>
  );
}
