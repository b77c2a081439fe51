import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ListWrappedContainerType } from '@/lists/selectors';
import { useLists } from '@/lists/useLists';
import { useListsView } from '@/lists/useListsView';
import { analytics } from '@/platform/services/analytics';
import { useStableCallback } from '@/state/useStableCallback';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { ListTimeout } from '@/ui/ListTimeout';
import { Loader } from '@/ui/Loader';
import { Page, PageVariant } from '@/ui/Page';
import { VirtualList } from '@/ui/rows/VirtualList';
import { NotificationListRow } from './NotificationListRow';
import { PushNotificationsEnable } from './PushNotificationsEnable';
import { useNotificationsBlocked } from './useNotificationsBlocked';

export function PushNotificationSettingsScreen() {
  const { bottom } = useSafeAreaInsets();
  const isBlocked = useNotificationsBlocked();
  const { feedProps: feed, refreshProps } = useListsView({ archived: false });
  const { getListNotificationSetting } = useLists();
  const listIds = feed.data.flatMap((row) =>
    row.type === ListWrappedContainerType.Id ? row.id : [],
  );

  const logSettings = useStableCallback(async () => {
    const settings: string[] = [];
    for (const listId of listIds) {
      const answer = await getListNotificationSetting(listId);
      if (!answer) break;
      settings.push(answer.configuration.notifications);
    }
    const count = (wanted: string) => settings.filter((setting) => setting === wanted).length;
    analytics.logEvent('notification_settings_change', {
      number_of_none: count('none'),
      number_of_all: count('all'),
      number_of_relevant: count('relevant'),
      total_lists: listIds.length,
    });
  });

  function content() {
    if (isBlocked) return <PushNotificationsEnable />;
    if (isBlocked === undefined || (listIds.length === 0 && !feed.hasFetchedOnce))
      return <Loader />;
    if (listIds.length === 0) {
      return (
        <ListTimeout
          hasNetworkError={feed.hasNetworkError}
          onFetchAgain={feed.onFetchAgain}
          style={styles.timeout}
        >
          <PushNotificationsEnable hasLists={false} />
        </ListTimeout>
      );
    }
    return (
      <VirtualList
        data={listIds}
        keyExtractor={(id) => id}
        renderItem={({ item }) => (
          <NotificationListRow key={item} listId={item} onUpdate={logSettings} />
        )}
        onEndReached={feed.onEndReached}
        refreshControl={<RefreshControl {...refreshProps} />}
        contentContainerStyle={{ padding: 16, paddingBottom: Math.max(bottom, 16) }}
      />
    );
  }

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      {content()}
    </Page>
  );
}

const styles = StyleSheet.create({ timeout: { flex: 1, justifyContent: 'center' } });
