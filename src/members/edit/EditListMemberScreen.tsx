import type { ScreenProps } from '@/shell/routing/screenParams';
import { EditMemberForm } from '../parts/EditMemberForm';

export function EditListMemberScreen({ navigation, route }: ScreenProps<'EditListMember'>) {
  const { id, listId } = route.params;
  // Closes this screen, the list's settings and the list.
  const backToLists = () => navigation.pop(3);
  return <EditMemberForm listId={listId} listMemberId={id} onLeftList={backToLists} />;
}
