import { type Control, useController } from 'react-hook-form';
import { tId } from '@/api/configuration';
import { MAX_LIST_NAME_LENGTH } from '@/api/limits';
import { useTranslation } from '@/localisation/useTranslation';
import { FormInput } from '@/money/forms/FormInput';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { FallbackTypes, OImagePicker } from '@/ui/pictures/OImagePicker';

export type NewListValues = { listName: string; image: PickedImage | null };

/** The picture and the name of a list that is created or imported. */
export function NewListFields({ control }: { control: Control<NewListValues> }) {
  const { t } = useTranslation();
  const { value: image, onChange: setImage } = useController({ control, name: 'image' }).field;
  return (
    <>
      <OImagePicker
        size={100}
        fallbackType={FallbackTypes.camera}
        squared
        isSquareImageCropper
        image={image ?? undefined}
        setImage={(picked) => setImage(picked ?? null)}
      />
      <FormInput
        control={control}
        name="listName"
        placeholder={t('signed_in.list.create.listName')}
        maxLength={MAX_LIST_NAME_LENGTH}
        returnKeyType="done"
        testID={tId('create-list-name')}
      />
    </>
  );
}
