/*
 * Shows a settlement as one card per member and fetches what the store lacks for that. On mount
 * the screen runs the thunk at the bottom, which loads the settlement if needed and then its
 * members. The cards themselves are built from the store, so they appear as soon as a complete
 * settlement is there, even while members are still loading. The footer leads on to the report and
 * to the transactions.
 */
import { useCallback, useEffect, useLayoutEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { useTranslation } from '@/localisation/useTranslation';
import { ensureListMembersThunk } from '@/members/thunks';
import { createHeaderRightIcon } from '@/shell/headers/headerButtons';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { selectListSettlementsById } from '@/state/slices/listSettlements';
import type { AppThunk } from '@/state/types';
import { useMutation } from '@/state/useMutation';
import { Page, PageVariant } from '@/ui/Page';
import { InsetGroupedListSection } from '@/ui/rows/InsetGroupedList';
import {
  InsetGroupedListSectionItem,
  InsetGroupedSectionItemType,
} from '@/ui/rows/InsetGroupedListSectionItem';
import { isPendingSettlement } from '../commitments';
import { formatFullSettlement } from '../memberCards';
import { EmptyListMessage } from '../parts/EmptyListMessage';
import { SettlementCardList } from '../parts/SettlementCardList';
import { getSettlementThunk } from '../thunks';
import { useOpenReport } from './useOpenReport';
import { useSettlementTitle } from './useSettlementTitle';

/** Every member of one settlement, with what they pay or receive. */
export function FullSettlementScreen({ navigation, route }: ScreenProps<'FullSettlement'>) {
  const { listId, settlementId } = route.params;
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const userId = useAppSelector((state) => state.user.id);
  const settlement = useAppSelector((state) => selectListSettlementsById(state, settlementId));
  // A pending settlement in the store counts as not ready. It then gets the loading placeholder,
  // not the message that the settlement is empty.
  const isReady = settlement !== undefined && !isPendingSettlement(settlement);
  const openReport = useOpenReport(settlement);

  const [load, { loading, hasFailed }] = useMutation(ensureFullSettlementThunk);
  // Serves both the effect below and the retry of the placeholder. Neither waits for the promise,
  // so a rejection has to be caught here, while hasFailed tells the placeholder about it.
  const fetch = useCallback(() => {
    load(listId, settlementId).catch(reportUnexpected);
  }, [load, listId, settlementId]);
  // Runs after mounting and again when the route names another list or settlement, since fetch
  // changes along with them.
  useEffect(fetch, [fetch]);

  useSettlementTitle(settlement);
  // A layout effect sets the icon before the header is painted. setOptions merges, so the title
  // set by useSettlementTitle stays.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: createHeaderRightIcon('info', {
        'aria-label': t('signed_in.infobox.learn_more'),
        onPress: () => navigation.navigate('SettlementInfo'),
      }),
    });
  }, [navigation, t]);

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <SettlementCardList
        cards={isReady ? formatFullSettlement(settlement, userId) : []}
        ListEmptyComponent={
          isReady ? (
            <EmptyListMessage emptyMessage={t('signed_in.settlements.empty_settlement')} />
          ) : (
            <ListPlaceholder hasFailed={hasFailed} onFetchAgain={fetch} />
          )
        }
        ListFooterComponent={
          <InsetGroupedListSection>
            <InsetGroupedListSectionItem
              type={InsetGroupedSectionItemType.Label}
              label={t('signed_in.settlements.pdf')}
              onPress={openReport}
            />
            <InsetGroupedListSectionItem
              type={InsetGroupedSectionItemType.Label}
              label={t('signed_in.settlements.transactions')}
              loading={loading}
              onPress={() => navigation.navigate('SettlementTransactions', route.params)}
            />
          </InsetGroupedListSection>
        }
        ListFooterComponentStyle={[styles.footer, { paddingBottom: bottom }]}
      />
    </Page>
  );
}

/** Fetches what the store lacks: the settlement with its commitments, and the members that its transactions name. */
const ensureFullSettlementThunk =
  (listId: string, settlementId: string): AppThunk =>
  async (dispatch, getState) => {
    // Read at the time of the call, not during render, so a retry sees what an earlier attempt has
    // stored.
    const stored = selectListSettlementsById(getState(), settlementId);
    const isReady = stored && !isPendingSettlement(stored);
    // The fetched settlement is taken from the dispatch result. If this request fails, the error
    // leaves the thunk and no members are requested.
    const { settle } = isReady ? stored : await dispatch(getSettlementThunk(settlementId));
    // The ids come from the settlement's own member instances, so the thunk asks for the members
    // this settlement names.
    const ids = settle.member_instances.map(({ member_instance }) => member_instance.member_id);
    await dispatch(ensureListMembersThunk(listId, ids));
  };

const styles = StyleSheet.create({ footer: { paddingTop: 16 } });
