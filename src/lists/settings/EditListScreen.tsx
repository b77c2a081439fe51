import { zodResolver } from '@hookform/resolvers/zod';
import { useEffect, useEffectEvent } from 'react';
import { useForm } from 'react-hook-form';
import { useTranslation } from '@/localisation/useTranslation';
import { FormInput } from '@/money/forms/FormInput';
import { FormPage } from '@/money/forms/FormPage';
import { editListSchema } from '@/money/forms/schemas';
import { useFormProxy } from '@/money/forms/useFormProxy';
import { analytics } from '@/platform/services/analytics';
import { useCancelButton } from '@/shell/headers/useCancelButton';
import { useSaveButton } from '@/shell/headers/useSaveButton';
import type { ScreenProps } from '@/shell/routing/screenParams';
import { useAppDispatch } from '@/state/hooks';
import { useAlert } from '@/ui/dialogs/useAlert';
import { FallbackTypes, OImagePicker } from '@/ui/pictures/OImagePicker';
import { updateListThunk } from '../thunks';
import { useListPicture } from '../useListPicture';
import { useRefreshedList } from './useRefreshedList';

/** Edits a list's name and picture. The picture is saved at once, the name with "Save". */
export function EditListScreen({ navigation, route }: ScreenProps<'EditList'>) {
  const { listId } = route.params;
  const { t } = useTranslation();
  const { showError } = useAlert();
  const dispatch = useAppDispatch();
  const { list } = useRefreshedList(listId, { delay: 1000 });
  const storedName = list?.name ?? '';
  const path = list?.image.image?.small;
  const picture = useListPicture(listId);
  const { control, formState, handleSubmit, reset } = useFormProxy({
    form: useForm({
      defaultValues: { name: storedName },
      resolver: zodResolver(editListSchema.pick({ name: true })),
    }),
    onError: (_token, message, isFieldError) => isFieldError || showError(message),
  });
  const { isDirty, isSubmitting } = formState;

  const followServer = useEffectEvent((name: string) => {
    if (!isDirty) reset({ name });
  });
  useEffect(() => followServer(storedName), [storedName]);

  const submit = handleSubmit(async ({ name }) => {
    const saved = (await dispatch(updateListThunk(listId, { name })))?.list;
    analytics.logEvent('edit_list', {
      list_id: listId,
      list_name: saved?.name,
      list_currency: saved?.currency,
      has_picture: Boolean(saved?.image.image?.small),
    });
    if (navigation.isFocused()) navigation.goBack();
  });
  const canSave = (isDirty || picture.hasChanged) && !picture.loading;
  const save = () => (isDirty ? submit() : navigation.goBack());
  useCancelButton(!isSubmitting);
  useSaveButton({ isValid: canSave, isSubmitting }, save);

  return (
    <FormPage>
      <OImagePicker
        size={100}
        fallbackType={FallbackTypes.camera}
        squared
        isSquareImageCropper
        hasEditPicture
        image={path ? { path } : undefined}
        loading={picture.loading}
        setImage={picture.setImage}
      />
      <FormInput
        control={control}
        name="name"
        placeholder={t('input_placeholders.list_name')}
        onSubmitEditing={() => canSave && save()}
      />
    </FormPage>
  );
}
