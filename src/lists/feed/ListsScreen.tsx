import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { StyleSheet } from 'react-native';
import { useAskForRating } from '@/account/useAskForRating';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useCheckForNotifications } from '@/payables/useCheckForNotifications';
import { getActiveFinancialAccountsThunk } from '@/payments/financialAccounts';
import { afterInteractions } from '@/platform/lifecycle/afterInteractions';
import { analytics } from '@/platform/services/analytics';
import { crashlytics } from '@/platform/services/crashReports';
import { BottomTabController } from '@/shell/headers/BottomTabController';
import { useFirebase } from '@/shell/push/FirebaseProvider';
import type { TabScreenProps } from '@/shell/routing/screenParams';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { getPaginationMetadata } from '@/state/slices/metadata';
import { ARCHIVED_LISTS_VIEW } from '@/state/sync/listViews';
import { useStableCallback } from '@/state/useStableCallback';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { useListsView } from '../useListsView';
import { ListList } from './ListList';
import { ListListExtraHeader } from './ListListExtraHeader';
import { ListListMode } from './ListListMode';
import { ListsHeaderRight } from './ListsHeaderRight';
import { useListActions } from './useListActions';
import { useListTriggers } from './useListTriggers';
import { useSteadyFeed } from './useSteadyFeed';

/** The first tab: the lists that the user has not archived. */
export function ListsScreen({ navigation }: TabScreenProps<'List'>) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const archivedCount = useAppSelector(
    (state) => getPaginationMetadata(state, ARCHIVED_LISTS_VIEW).totalEntries,
  );
  const { actionSheet, ...actions } = useListActions(ListListMode.Unarchived);
  const checkForNotifications = useCheckForNotifications();
  const { feedProps, refreshProps } = useListsView({
    archived: false,
    onFirstFetch: async () => {
      analytics.setUserId(user.id);
      crashlytics.setUserId(user.id);
      // The header may ask whether the bank account is still correct.
      await Promise.all([checkForNotifications(), dispatch(getActiveFinancialAccountsThunk())]);
    },
  });
  const feed = useSteadyFeed(feedProps.data);
  usePrompts(user.terms_accepted);
  useListTriggers();

  return (
    <BottomTabController
      navigation={navigation}
      title={t('signed_in.tabbar.lists')}
      headerRight={(place) => <ListsHeaderRight {...place} />}
    >
      {(controls) => (
        <>
          <ListList
            mode={ListListMode.Unarchived}
            scrollRef={controls.ref}
            refreshControl={<RefreshControl {...refreshProps} {...controls.refreshProps} />}
            ListHeaderComponent={
              archivedCount > 0 ? <ListListExtraHeader count={archivedCount} /> : undefined
            }
            ListHeaderComponentStyle={styles.header}
            {...controls.componentProps}
            {...feedProps}
            data={feed}
            {...actions}
          />
          {actionSheet}
        </>
      )}
    </BottomTabController>
  );
}

/** On every focus, may ask for a rating and for notifications; each decides whether it is due. */
function usePrompts(hasAcceptedTerms: boolean) {
  const { askForRating } = useAskForRating();
  const { requestNotificationPermissions } = useFirebase();
  const prompt = useStableCallback(() => {
    if (!hasAcceptedTerms) return;
    askForRating().catch(reportUnexpected);
    requestNotificationPermissions().catch(reportUnexpected);
  });
  useFocusEffect(useCallback(() => afterInteractions(prompt), [prompt]));
}

/** Keeps the first row clear of the large title. */
const styles = StyleSheet.create({ header: { paddingTop: 8 } });
