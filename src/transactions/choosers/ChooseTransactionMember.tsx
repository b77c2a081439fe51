import { useEffect } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ListMember } from '@/api/records/members';
import { reportUnexpected } from '@/api/reportUnexpected';
import { truncateNickname } from '@/api/truncateNickname';
import { Avatar } from '@/members/parts/Avatar';
import { listAlphabeticSortedAvailableMembersSelector } from '@/members/selectors';
import { fetchAllListMembersThunk } from '@/members/thunks';
import type { InnerScreenProps, TransactionParams } from '@/shell/routing/screenParams';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { Page, PageVariant } from '@/ui/Page';
import { ChoiceRow } from '@/ui/rows/ChoiceRow';
import { GenericSeparator } from '@/ui/rows/GenericSeparator';
import { useDrawDistance } from '@/ui/rows/useDrawDistance';
import { VirtualList } from '@/ui/rows/VirtualList';

const LIST_MEMBER_PICKER_LIST_CELL_HEIGHT = 60;

export function ChooseTransactionPayerScreen({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'ChooseTransactionPayer'>) {
  const { listId, paidById, backRoute } = route.params;
  return (
    <ListMemberPickerList
      listId={listId}
      pickedId={paidById}
      onPick={(payerId) => navigation.popTo(backRoute, { payerId }, { merge: true })}
    />
  );
}

export function ChooseTransactionReceiverScreen({
  navigation,
  route,
}: InnerScreenProps<TransactionParams, 'ChooseTransactionReceiver'>) {
  const { listId, receivedById, backRoute } = route.params;
  return (
    <ListMemberPickerList
      listId={listId}
      pickedId={receivedById}
      onPick={(receiverId) => navigation.popTo(backRoute, { receiverId }, { merge: true })}
    />
  );
}

type ListMemberPickerListProps = {
  listId: string;
  pickedId?: string;
  onPick: (memberId: string) => void;
};

function ListMemberPickerList({ listId, pickedId, onPick }: ListMemberPickerListProps) {
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const members = useAppSelector((state) =>
    listAlphabeticSortedAvailableMembersSelector(state, listId, state.user.id),
  );

  useEffect(() => {
    dispatch(fetchAllListMembersThunk(listId, false)).catch(reportUnexpected);
  }, [dispatch, listId]);

  return (
    <Page variant={PageVariant.Secondary} useBottomPadding={false}>
      <VirtualList
        role="radiogroup"
        data={members}
        keyExtractor={({ member }) => member.id}
        renderItem={({ item: { member } }) => (
          <ListMemberPickerListCell
            member={member}
            isPicked={member.id === pickedId}
            onPick={onPick}
          />
        )}
        ItemSeparatorComponent={GenericSeparator}
        drawDistance={useDrawDistance(LIST_MEMBER_PICKER_LIST_CELL_HEIGHT)}
        contentContainerStyle={{ paddingBottom: bottom }}
      />
    </Page>
  );
}

type ListMemberPickerListCellProps = {
  member: ListMember;
  isPicked: boolean;
  onPick: (memberId: string) => void;
};

function ListMemberPickerListCell({ member, isPicked, onPick }: ListMemberPickerListCellProps) {
  const isYou = useAppSelector(({ user }) => user.id === member.user_id);
  return (
    <ChoiceRow
      text={truncateNickname(member.nickname)}
      leading={
        <Avatar
          size={36}
          avatar={member.avatar}
          userId={member.user_id ?? undefined}
          showYou={isYou}
        />
      }
      height={LIST_MEMBER_PICKER_LIST_CELL_HEIGHT}
      isSelected={isPicked}
      onPress={() => onPick(member.id)}
    />
  );
}
