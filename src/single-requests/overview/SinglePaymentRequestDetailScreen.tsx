import { FlatList, StyleSheet, View } from 'react-native';
import type { SinglePaymentRequestPayableItemContainer } from '@/api/records/payables';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { DashedProgress } from '@/payables/parts/DashedProgress';
import { PayablePage } from '@/payables/parts/PayablePage';
import { useAppSelector } from '@/state/hooks';
import { useNow } from '@/state/useNow';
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
import { useSinglePaymentRequestItemContainerSync } from '../useSingleRecords';
import { RequestActions } from './RequestActions';
import { RequestInfoRow } from './RequestInfoRow';
import { type RequestOverview, requestOverview } from './requestOverview';
import { SinglePayableListCell } from './SinglePayableListCell';
import { useSinglePayables } from './useSinglePayables';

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
  const { containers, hasAnswer, hasFailed, isRefreshing, isFetchingMore, refresh, onEndReached } =
    useSinglePayables(container);

  const overview = requestOverview(container, containers, { t, userId, now });
  if (!overview) return <PayablePage hasFailed={hasFailed && !isRefreshing} retry={refresh} />;

  // Who was added by a typed name isn't recognised, and pays from that name's row.
  const mustChoose =
    !overview.request.isBeneficiary &&
    !overview.toPay &&
    !overview.payables.some(({ sp }) => sp.isPayer || sp.isSplittedUser) &&
    overview.payables.some(({ canPay }) => canPay);
  const open = (singlePayableId: string) =>
    navigation.navigate('SinglePayableDetail', { singlePaymentRequestId, singlePayableId });

  return (
    <Page variant={PageVariant.Primary} useBottomPadding={false}>
      {/* Not FlashList, which draws a second copy of a sticky row: this one opens a picture. */}
      <FlatList
        data={[null, ...overview.payables]}
        keyExtractor={(payable) => payable?.sp.singlePayableId ?? 'info'}
        renderItem={({ item: payable, index }) =>
          payable ? (
            <View style={[styles.row, index === 1 && styles.firstRow]}>
              {index === 1 && mustChoose && (
                <Text color="secondary">{t('signed_in.invitations.choose_who_you_are')}</Text>
              )}
              <SinglePayableListCell payable={payable} onPress={open} />
            </View>
          ) : (
            <RequestInfoRow overview={overview} />
          )
        }
        // Counts the header too.
        stickyHeaderIndices={[1]}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
        onEndReached={onEndReached}
        ListHeaderComponent={
          <View style={{ backgroundColor: background }}>
            <PayableDetailBlock
              avatars={<Avatars overview={overview} />}
              title={overview.title}
              amount={overview.amount}
              description={overview.amount && overview.request.description}
            />
          </View>
        }
        ListFooterComponent={
          <View style={styles.footer}>
            {containers.length === 0 && (
              <ListTimeout hasNetworkError={hasFailed && !isRefreshing} onFetchAgain={refresh}>
                {(!hasAnswer || isRefreshing) && <Spinner />}
              </ListTimeout>
            )}
            {isFetchingMore && <Spinner />}
            <Text size={14} color="secondary" centered style={styles.date}>
              {formatFullDateTimeToString(created_at * 1000)}
            </Text>
          </View>
        }
      />
      <RequestActions overview={overview} navigation={navigation} />
    </Page>
  );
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
  row: { ...PAGE_COLUMN, gap: 8, paddingTop: 8, paddingHorizontal: 16 },
  firstRow: { paddingTop: 16 },
  footer: { ...PAGE_COLUMN, gap: 8, padding: 16 },
  date: { paddingVertical: 12 },
});
