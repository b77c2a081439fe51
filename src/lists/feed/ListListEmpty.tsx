import { StyleSheet, View } from 'react-native';
import { EmptyState, EmptyStateType } from '@/ui/EmptyState';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { useDimensions } from '@/ui/window/useDimensions';
import { ListListMode } from './ListListMode';

// In a lower window the tab bar would cover the button for the first list.
const LOW_WINDOW = 640;

type ListListEmptyProps = {
  mode: ListListMode;
  hasFetchedOnce: boolean;
  hasNetworkError: boolean;
  onPressCreateList: () => void;
  onFetchAgain: () => void;
};

export function ListListEmpty({
  mode,
  hasFetchedOnce,
  hasNetworkError,
  onPressCreateList,
  onFetchAgain,
}: ListListEmptyProps) {
  const { height } = useDimensions().window;
  if (!hasFetchedOnce) return <Loader style={styles.loader} />;
  return (
    <View style={height < LOW_WINDOW ? styles.lowPanel : styles.panel}>
      <ListTimeout hasNetworkError={hasNetworkError} onFetchAgain={onFetchAgain}>
        {mode === ListListMode.Unarchived ? (
          <EmptyState
            type={EmptyStateType.UnarchivedLists}
            title="signed_in.feed.empty_title"
            description="signed_in.feed.empty_subtitle"
            onPressList={onPressCreateList}
          />
        ) : (
          <EmptyState
            type={EmptyStateType.ArchivedLists}
            title="signed_in.feed.empty_archived_title"
            description="signed_in.feed.empty_archived_subtitle"
          />
        )}
      </ListTimeout>
    </View>
  );
}

const styles = StyleSheet.create({
  loader: { paddingTop: 180 },
  panel: { paddingTop: 80 },
  lowPanel: { paddingTop: 16 },
});
