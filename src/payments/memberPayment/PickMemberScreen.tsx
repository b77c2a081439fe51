import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/localisation/useTranslation';
import { ListMember } from '@/members/parts/ListMember';
import {
  memberIdOf,
  negativeOnTopSortOrder,
  positiveOnTopSortOrder,
} from '@/settlement/memberTotals';
import { selectOtherMemberTotals } from '@/settlement/selectors';
import { userIdOfMember } from '@/settlement/userIds';
import {
  type InnerScreenProps,
  type MemberProfileParams,
  MemberSet,
} from '@/shell/routing/screenParams';
import { useAppSelector } from '@/state/hooks';
import { Page, PageVariant } from '@/ui/Page';
import { VirtualList } from '@/ui/rows/VirtualList';
import { Text } from '@/ui/Text';

/** The other members, with the likeliest first: who is owed most, or for a request owes most. */
export function PickMemberScreen({
  navigation,
  route,
}: InnerScreenProps<MemberProfileParams, 'ChooseActiveListMember'>) {
  const { listId, backRoute, memberSet, selectedMemberId } = route.params;
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  const totals = useAppSelector((state) => selectOtherMemberTotals(state, listId, state.user.id));
  const isRequest = memberSet === MemberSet.PaymentRequest;

  const pick = (memberId: string) =>
    navigation.popTo(backRoute, { listId, memberId, enableMemberPicker: true }, { merge: true });

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <View style={styles.labels}>
        <Text size={14} color="secondary">
          {t(`signed_in.pick_member.${isRequest ? 'payer' : 'beneficiary'}`)}
        </Text>
        <Text size={14} color="secondary">
          {t('signed_in.balance.balance')}
        </Text>
      </View>
      <VirtualList
        role="radiogroup"
        data={[...totals].sort(isRequest ? negativeOnTopSortOrder : positiveOnTopSortOrder)}
        keyExtractor={memberIdOf}
        renderItem={({ item }) => {
          const { member, balance_total } = item.member_total;
          return (
            <ListMember
              icon={{ uri: member.avatar.image?.small }}
              initials={member.avatar.initials}
              userId={userIdOfMember(member)}
              nickname={member.nickname}
              balance={balance_total}
              checked={member.id === selectedMemberId}
              withBorder={false}
              onPress={() => pick(member.id)}
            />
          );
        }}
        contentContainerStyle={{ paddingBottom: Math.max(bottom, 20) }}
      />
    </Page>
  );
}

const styles = StyleSheet.create({
  labels: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingHorizontal: 20,
    paddingTop: 16,
    paddingBottom: 4,
  },
});
