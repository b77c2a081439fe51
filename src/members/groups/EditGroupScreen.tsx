import { NotFoundError } from '@/api/errors';
import { reportUnexpected } from '@/api/reportUnexpected';
import { useTranslation } from '@/localisation/useTranslation';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useNotificationToast } from '@/shell/toasts/useNotificationToast';
import { useSuccessToast } from '@/shell/toasts/useSuccessToast';
import { useAppDispatch, useAppSelector } from '@/state/hooks';
import { useMutation } from '@/state/useMutation';
import { Button, ButtonVariant } from '@/ui/Button';
import { useAlert } from '@/ui/dialogs/useAlert';
import {
  deleteSplitTemplateThunk,
  type SplitTemplateChanges,
  type SplitTemplateFields,
  splitTemplateSelector,
  updateSplitTemplateThunk,
} from '../splitTemplates';
import { GroupForm } from './GroupForm';

export function EditGroupScreen({ navigation, route }: ScreenProps<'EditGroup'>) {
  const { listId, groupId } = route.params;
  const { t } = useTranslation();
  const { showAlert } = useAlert();
  const { showFailure } = useNotificationToast();
  const showSuccess = useSuccessToast();
  const dispatch = useAppDispatch();
  const group = useAppSelector((state) => splitTemplateSelector(state, listId, groupId));
  const [deleteGroup, deleting] = useMutation(deleteSplitTemplateThunk);

  async function update(typed: SplitTemplateFields, changed: SplitTemplateChanges) {
    await dispatch(updateSplitTemplateThunk(listId, groupId, typed, changed));
    showSuccess(t('toasts.group.updated'));
  }

  async function remove() {
    await deleteGroup(listId, groupId).catch((error) => {
      reportUnexpected(error);
      // A 404 means that somebody else has already deleted it.
      if (!(error instanceof NotFoundError)) showFailure(t('toasts.error'));
    });
    if (navigation.isFocused()) navigation.goBack();
  }

  return (
    <GroupForm
      listId={listId}
      group={group}
      onSave={update}
      action={
        <Button
          variant={ButtonVariant.Destructive}
          loading={deleting.loading}
          onPress={() => showAlert('dialog.group_delete', remove, undefined, true)}
        >
          {t('groups.edit.button')}
        </Button>
      }
    />
  );
}
