import type { ScreenProps } from '@/shell/routing/screenParams';
import { EditMemberForm } from '../parts/EditMemberForm';

export const EditListMemberScreen = ({ route }: ScreenProps<'EditListMember'>) => (
  <EditMemberForm listId={route.params.listId} listMemberId={route.params.id} />
);
