import { Image } from 'expo-image';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { usePictureChange } from '@/shell/pictures/usePictureChange';
import { useAppDispatch } from '@/state/hooks';
import { Button, ButtonSize, ButtonVariant } from '@/ui/Button';
import { Icon } from '@/ui/Icon';
import { PressableOpacity } from '@/ui/PressableOpacity';
import { FullImage } from '@/ui/pictures/FullImage';
import { useImagePicker } from '@/ui/pictures/useImagePicker';
import { Spinner } from '@/ui/Spinner';
import { useTheme } from '@/ui/theme/useTheme';
import type { SinglePaymentRequestProperties } from '../rules';
import {
  deleteSinglePaymentRequestImageThunk,
  updateSinglePaymentRequestImageThunk,
} from '../thunks';

/** The tile with a request's picture. It opens full screen, from where it can be changed. */
export function SinglePaymentRequestImage({
  request,
}: {
  request: SinglePaymentRequestProperties;
}) {
  const { singlePaymentRequestId: id, imagePermissions: may, isBeneficiary, description } = request;
  const { small, large } = request.imageContainer.image ?? {};
  const { t } = useTranslation();
  const { field, icon } = useTheme().colors;
  const dispatch = useAppDispatch();
  const [isOpen, setIsOpen] = useState(false);
  const { loading, setImage } = usePictureChange({
    upload: (picture) => dispatch(updateSinglePaymentRequestImageThunk(id, picture)),
    remove: () => dispatch(deleteSinglePaymentRequestImageThunk(id)),
  });
  const { openImagePicker, imagePicker } = useImagePicker({
    setImage,
    canDelete: Boolean(small && (may?.delete || isBeneficiary)),
  });

  const maySee = may?.read || isBeneficiary;
  const mayEdit = may?.update || may?.delete;
  if (!maySee || (!small && !mayEdit)) return null;

  // On phones the sheet would open behind the full-screen picture.
  function edit() {
    setIsOpen(false);
    openImagePicker();
  }

  function content() {
    if (loading) return <Spinner />;
    if (small) return <Image aria-hidden source={{ uri: small }} style={StyleSheet.absoluteFill} />;
    return <Icon name="camera" size={20} color={icon.camera.secondary.foreground} />;
  }

  return (
    <>
      <PressableOpacity
        aria-label={small ? description : t('signed_in.account.edit_picture')}
        pressedOpacity={0.8}
        onPress={small ? () => setIsOpen(true) : openImagePicker}
        style={[styles.tile, { backgroundColor: field.normal.background }]}
      >
        {content()}
      </PressableOpacity>
      {small && (
        <FullImage
          visible={isOpen}
          setVisible={setIsOpen}
          imageInfo={{ url: large ?? small, label: description }}
          action={
            mayEdit && (
              <Button variant={ButtonVariant.Tertiary} size={ButtonSize.Small} onPress={edit}>
                {t('general.edit')}
              </Button>
            )
          }
        />
      )}
      {imagePicker}
    </>
  );
}

const styles = StyleSheet.create({
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 8,
  },
});
