import { AddMembersPicker } from '@/members/parts/AddMembersPicker';
import { EditMemberForm } from '@/members/parts/EditMemberForm';
import type { CreateListProps } from '@/shell/routing/screenParams';

export function ListAddMembersScreen({ navigation, route }: CreateListProps<'ListAddMembers'>) {
  const { listId } = route.params;
  return (
    <AddMembersPicker
      listId={listId}
      onNeedsInvitation={(containers) =>
        navigation.replace('ListInvitedMembers', { listId, containers })
      }
    />
  );
}

export const ListEditMemberScreen = ({ route }: CreateListProps<'ListEditMember'>) => (
  <EditMemberForm {...route.params} />
);
