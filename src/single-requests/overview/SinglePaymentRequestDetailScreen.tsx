import { ScrollView, StyleSheet, View } from 'react-native';
import { PayableState } from '@/api/entities/enumerations';
import type { SinglePaymentRequestPayableItemContainer } from '@/api/records/payables';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { DashedProgress } from '@/payables/parts/DashedProgress';
import { PayablePage } from '@/payables/parts/PayablePage';
import { getPayableItemContainersSelector } from '@/payables/selectors';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { syncKeyForSinglePayables } from '@/state/sync/syncKeys';
import { useListState } from '@/state/sync/useListState';
import { useNow } from '@/state/useNow';
import { useStableCallback } from '@/state/useStableCallback';
import { RefreshControl } from '@/ui/controls/RefreshControl';
import { ListTimeout } from '@/ui/ListTimeout';
import { PAGE_COLUMN, Page, PageVariant } from '@/ui/Page';
import { PayableArrowDirection } from '@/ui/pictures/DirectedAvatars';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { SinglePayableAvatars } from '@/ui/pictures/SinglePayableAvatars';
import { Spinner } from '@/ui/Spinner';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { PayableDetailBlock } from '../parts/PayableDetailBlock';
import type { SingleScreenProps } from '../screenProps';
import { getSinglePayablesPaginatedThunk } from '../thunks';
import { useSinglePaymentRequestItemContainerSync } from '../useSingleRecords';
import { RequestActions } from './RequestActions';
import { RequestInfoRow } from './RequestInfoRow';
import { type RequestOverview, requestOverview } from './requestOverview';
import { SinglePayableListCell } from './SinglePayableListCell';

type Props = SingleScreenProps<'SinglePaymentRequestDetail'>;

/** A request with its payables, for its beneficiary, its payers and anyone who has the link. */
export function SinglePaymentRequestDetailScreen({ route, navigation }: Props) {
  const { singlePaymentRequestId: id } = route.params;
  const { request, page } = useSinglePaymentRequestItemContainerSync(id);
  if (!request) return <PayablePage {...page} />;
  return <SinglePaymentRequestOverview key={id} container={request} navigation={navigation} />;
}

type OverviewProps = Pick<Props, 'navigation'> & {
  container: SinglePaymentRequestPayableItemContainer;
};

function SinglePaymentRequestOverview({ container, navigation }: OverviewProps) {
  const { id: singlePaymentRequestId, created_at } = container.single_payment_request;
  const { t } = useTranslation();
  const { formatFullDateTimeToString } = useFormat();
  const { background } = useTheme().colors.container.secondary;
  const userId = useAppSelector(({ user }) => user.id);
  const now = useNow();
  const { containers, hasFetchedOnce, hasFailed, isRefreshing, refresh } =
    useSinglePayables(container);

  const overview = requestOverview(container, containers, { t, userId, now });
  if (!overview) return <PayablePage hasFailed={hasFailed && !isRefreshing} retry={refresh} />;

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      {/* Only the first page of payables is shown, so this needs no virtual list. */}
      <ScrollView
        stickyHeaderIndices={[1]}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
      >
        <View style={{ backgroundColor: background }}>
          <PayableDetailBlock
            avatars={<Avatars overview={overview} />}
            title={overview.title}
            amount={overview.amount}
            description={overview.amount && overview.request.description}
          />
        </View>
        <RequestInfoRow overview={overview} />
        <View style={styles.list}>
          {overview.payables.map((payable) => (
            <SinglePayableListCell
              key={payable.sp.singlePayableId}
              payable={payable}
              onPress={(singlePayableId) =>
                navigation.navigate('SinglePayableDetail', {
                  singlePaymentRequestId,
                  singlePayableId,
                })
              }
            />
          ))}
          {containers.length === 0 && (
            <ListTimeout hasNetworkError={hasFailed && !isRefreshing} onFetchAgain={refresh}>
              {(!hasFetchedOnce || isRefreshing) && <Spinner />}
            </ListTimeout>
          )}
          <Text size={14} color="secondary" centered style={styles.date}>
            {formatFullDateTimeToString(created_at * 1000)}
          </Text>
        </View>
      </ScrollView>
      <RequestActions overview={overview} navigation={navigation} />
    </Page>
  );
}

/** Every share of a split request, or the completed payments of an open one. */
function useSinglePayables({ single_payment_request }: SinglePaymentRequestPayableItemContainer) {
  const { id, splitted, one_on_one } = single_payment_request;
  const dispatch = useAppDispatch();
  const key = syncKeyForSinglePayables(id);
  const stored = useAppSelector((state) => getPayableItemContainersSelector(state, key));
  const containers = stored.filter((container) => 'single_payable' in container);

  const { refreshPages, ...state } = useListState({
    key,
    hasData: containers.length > 0,
    onFetch: useStableCallback((page: number, reset: boolean) => {
      const states = splitted || one_on_one ? [] : [PayableState.Paid];
      return dispatch(getSinglePayablesPaginatedThunk(id, states, page, reset));
    }),
  });
  return { ...state, containers, refresh: () => refreshPages().catch(reportUnexpected) };
}

function Avatars({ overview: { request, payer } }: { overview: RequestOverview }) {
  const { beneficiaryParticipant, beneficiaryId: userId } = request;
  if (payer) {
    return (
      <SinglePayableAvatars
        direction={PayableArrowDirection.RightToLeft}
        beneficiaryParticipant={beneficiaryParticipant}
        payerParticipant={payer}
      />
    );
  }
  const avatar = beneficiaryParticipant?.public_profile?.avatar;
  const person = { userId, initials: avatar?.initials, image: { uri: avatar?.image?.small } };
  return request.isSplitted && !request.isOneOnOne ? (
    <DashedProgress
      count={request.totalPayables}
      filled={request.totalPayablesPaid}
      size={60}
      profileImageProps={person}
    />
  ) : (
    <ProfileImage {...person} size={60} />
  );
}

const styles = StyleSheet.create({
  list: { ...PAGE_COLUMN, gap: 8, padding: 16 },
  date: { paddingVertical: 12 },
});
