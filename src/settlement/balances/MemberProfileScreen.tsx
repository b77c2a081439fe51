import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useSharedValue } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { reportUnexpected } from '@/api/reportUnexpected';
import { ListPlaceholder } from '@/lists/parts/ListPlaceholder';
import { InfoBoxType, type ScreenProps } from '@/shell/routing/screenParams';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForListBalance } from '@/state/sync/syncKeys';
import { useListState } from '@/state/sync/useListState';
import type { AppThunk } from '@/state/types';
import { useStableCallback } from '@/state/useStableCallback';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { useTheme } from '@/ui/theme/useTheme';
import { useScrollTracking } from '@/ui/useScrollTracking';
import { safeAreaBottomOffset } from '@/ui/window/safeAreaOffsets';
import { InfoBox } from '../infoBoxes/InfoBox';
import { balanceOf, memberIdOf } from '../memberTotals';
import {
  getDefaultSuggestions,
  getListBalanceMemberSelector,
  getListBalanceUserSelector,
  getSettleSuggestionsSelector,
} from '../selectors';
import { type SettleSuggestion, SettleSuggestionType } from '../suggestions';
import { getListBalancesThunk, getListSettlementPreviewListThunk } from '../thunks';
import { userIdOfTotal } from '../userIds';
import { BalancePanel } from './BalancePanel';
import { useMemberHeaderTitle } from './MemberHeaderTitle';
import { MemberIdentity } from './MemberIdentity';
import { SettleSuggestionListCell } from './SettleSuggestionListCell';

/** One member's balance, and the ways to pay them or ask them for money. */
export function MemberProfileScreen({ navigation, route }: ScreenProps<'MemberProfile'>) {
  const { listId, memberId } = route.params;
  const dispatch = useAppDispatch();
  const { background } = useTheme().colors.container.secondary;
  const paddingBottom = safeAreaBottomOffset(useSafeAreaInsets());
  const userId = useAppSelector((state) => state.user.id);
  const own = useAppSelector((state) => getListBalanceUserSelector(state, listId, userId));
  const total = useAppSelector((state) => getListBalanceMemberSelector(state, listId, memberId));
  const isOwnProfile = own !== undefined && own === total;
  const suggestions = useAppSelector((state) =>
    isOwnProfile
      ? getSettleSuggestionsSelector(state, listId, userId)
      : getDefaultSuggestions(state, listId, userId, memberId),
  );

  const [hasFetched, setHasFetched] = useState(false);
  const { hasFailed, isRefreshing, refreshPages } = useListState({
    key: syncKeyForListBalance(listId),
    onFetch: useStableCallback(() => dispatch(getMemberProfileThunk(listId, memberId))),
    onFetchCompleted: useStableCallback(() => setHasFetched(true)),
    hasData: total !== undefined,
    // The suggestions of a user who is owed money wait for this fetch.
    delay: 100,
  });
  const refresh = () => refreshPages().catch(reportUnexpected);
  const isGone = hasFetched && !hasFailed && (!own || !total);
  useFocusEffect(
    useCallback(() => {
      if (isGone) navigation.goBack();
    }, [isGone, navigation]),
  );

  const [isPanelOpen, setIsPanelOpen] = useState(false);
  const { ref, offset } = useScrollTracking();
  const identityHeight = useSharedValue(0);
  useMemberHeaderTitle(total?.member_total.member, offset, identityHeight);

  const placeholder = (
    <ListPlaceholder hasFailed={hasFailed && !isRefreshing} onFetchAgain={refresh} />
  );
  if (!own || !total) return <Page variant={PageVariant.Primary}>{placeholder}</Page>;

  const isOwed = balanceOf(own) > 0;
  const open = ({ memberTotal, settleSuggestionType: type }: SettleSuggestion) =>
    navigation.navigate('MemberProfilePayment', {
      screen: type === SettleSuggestionType.Pay ? 'CreatePayment' : 'CreatePaymentRequest',
      params: { listId, memberId: memberIdOf(memberTotal), enableMemberPicker: isOwnProfile },
    });

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      <Animated.ScrollView
        ref={ref}
        onScroll={() => setIsPanelOpen(false)}
        scrollEventThrottle={16}
        refreshControl={
          <RefreshControl refreshing={isRefreshing} onRefresh={refresh} progressViewOffset={16} />
        }
        contentContainerStyle={[styles.content, { paddingBottom }]}
      >
        <View style={[styles.card, { backgroundColor: background }]}>
          <View onLayout={({ nativeEvent }) => identityHeight.set(nativeEvent.layout.height)}>
            <MemberIdentity listId={listId} total={total} isYou={isOwnProfile} />
          </View>
          <BalancePanel
            total={total}
            isOpen={isPanelOpen}
            onPress={() => setIsPanelOpen(!isPanelOpen)}
          />
        </View>
        {isOwnProfile && suggestions.length > 0 && (
          <InfoBox
            type={isOwed ? InfoBoxType.MemberBalanceRequest : InfoBoxType.MemberBalancePay}
          />
        )}
        {suggestions.map((suggestion) => (
          <SettleSuggestionListCell
            key={`${suggestion.settleSuggestionType}-${memberIdOf(suggestion.memberTotal)}`}
            suggestion={suggestion}
            onPress={open}
          />
        ))}
        {suggestions.length === 0 && (hasFailed || (isOwed && !hasFetched)) && placeholder}
      </Animated.ScrollView>
    </Page>
  );
}

/** The balance and, for the user's own profile, the preview from which requests are suggested. */
const getMemberProfileThunk =
  (listId: string, memberId: string): AppThunk =>
  async (dispatch, getState) => {
    const userId = getState().user.id;
    await dispatch(getListBalancesThunk(listId));
    const total = getListBalanceMemberSelector(getState(), listId, memberId);
    if (total && userIdOfTotal(total) === userId) {
      await dispatch(getListSettlementPreviewListThunk(listId));
    }
  };

const styles = StyleSheet.create({
  content: { ...PAGE_COLUMN, gap: 10, paddingTop: 16, paddingHorizontal: 16 },
  card: { marginBottom: 6, borderRadius: 12, overflow: 'hidden' },
});
