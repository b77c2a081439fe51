import { useState } from 'react';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch } from '@/state/hooks';
import { createGroupMaker, type SplitTemplateFields } from '../splitTemplates';
import { GroupForm } from './GroupForm';

export function CreateGroupScreen({ route }: ScreenProps<'CreateGroup' | 'CreateGroupModal'>) {
  const { listId } = route.params;
  const { t } = useTranslation();
  const showSuccess = useSuccessToast();
  const dispatch = useAppDispatch();
  const [makeGroupThunk] = useState(() => createGroupMaker(listId));

  async function create(fields: SplitTemplateFields) {
    await dispatch(makeGroupThunk(...fields));
    showSuccess(t('toasts.group.created'));
  }

  return <GroupForm listId={listId} onSave={create} />;
}
