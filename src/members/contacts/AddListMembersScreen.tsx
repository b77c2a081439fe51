import type { ScreenProps } from '@/shell/routing/screenParams';
import { AddMembersPicker } from '../parts/AddMembersPicker';

export function AddListMembersScreen({ navigation, route }: ScreenProps<'AddListMembers'>) {
  const { listId, addedName } = route.params;
  return (
    <AddMembersPicker
      listId={listId}
      addedName={addedName}
      onNeedsInvitation={(containers) =>
        navigation.replace('InviteListMembers', { listId, containers })
      }
    />
  );
}
