import { Image } from 'expo-image';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Pressable } from '@/platform/input/Pressable';
import type { PickedImage } from '@/platform/pictures/imagePicker';
import { HIT_SLOP } from '../hitSlop';
import { Icon } from '../Icon';
import { Loader } from '../Loader';
import { Text } from '../Text';
import { Resource, useResource } from '../theme/useResource';
import { useTheme } from '../theme/useTheme';
import { ProfileImage } from './ProfileImage';
import { useImagePicker } from './useImagePicker';

export const FallbackTypes = { camera: 'camera', logoWithCamera: 'logo_with_camera' } as const;
export type FallbackTypes = (typeof FallbackTypes)[keyof typeof FallbackTypes];

type OImagePickerProps = ViewProps & {
  /** `path` is a local file or the URL of a picture on the server. */
  image?: { path: string };
  /** Called with the new picture, or with undefined when the user deletes the current one. */
  setImage: (image?: PickedImage) => void;
  /** What to show when there is neither a picture nor initials. */
  fallbackType?: FallbackTypes;
  size?: number;
  loading?: boolean;
  squared?: boolean;
  isSquareImageCropper?: boolean;
  initials?: string | null;
  userId?: string;
  /** Shows an "Edit picture" link below the box instead of a camera icon on it. */
  hasEditPicture?: boolean;
  hideOverlayCamera?: boolean;
  useFrontCamera?: boolean;
  useCircularOverlay?: boolean;
};

/** A picture box that lets the user take, choose or delete its picture. */
export function OImagePicker({
  image,
  setImage,
  fallbackType,
  size = 80,
  loading = false,
  squared = false,
  isSquareImageCropper,
  initials,
  userId,
  hasEditPicture = false,
  hideOverlayCamera = false,
  useFrontCamera,
  useCircularOverlay,
  style,
  ...props
}: OImagePickerProps) {
  const { t } = useTranslation();
  const { field, icon } = useTheme().colors;
  const fallback = useResource(Resource.Fallback);
  const { openImagePicker, imagePicker } = useImagePicker({
    setImage,
    canDelete: Boolean(image),
    isSquareImageCropper,
    useCircularOverlay,
    useFrontCamera,
  });

  const radius = { borderRadius: squared ? 8 : 40 };
  const filling = [StyleSheet.absoluteFill, radius];

  function content() {
    if (loading) return <Loader />;
    if (image) {
      return (
        <>
          {initials ? (
            // Shows the initials for as long as the picture can't be loaded.
            <ProfileImage
              image={{ uri: image.path }}
              initials={initials}
              userId={userId}
              size={size}
            />
          ) : (
            <Image aria-hidden source={{ uri: image.path }} style={filling} />
          )}
          {!hasEditPicture && !hideOverlayCamera && (
            <View style={[filling, styles.centre, { backgroundColor: icon.normal.overlay }]}>
              <Icon name="camera" size={20} color={icon.camera.normal.foreground} />
            </View>
          )}
        </>
      );
    }
    if (initials) return <ProfileImage initials={initials} userId={userId} size={size} />;
    if (fallbackType === FallbackTypes.camera) {
      return <Icon name="camera" size={20} color={icon.camera.secondary.foreground} />;
    }
    if (fallbackType === FallbackTypes.logoWithCamera) {
      return (
        <>
          <Image aria-hidden source={fallback} style={filling} />
          {!hasEditPicture && (
            <View
              style={[styles.badge, styles.centre, { backgroundColor: icon.tertiary.background }]}
            >
              <Icon name="camera" size={15} color={icon.tertiary.foreground} />
            </View>
          )}
        </>
      );
    }
  }

  return (
    <View style={[styles.container, style]} {...props}>
      <Pressable
        role="button"
        aria-label={t('signed_in.account.edit_picture')}
        hitSlop={HIT_SLOP}
        onPress={openImagePicker}
        style={styles.button}
      >
        <View
          style={[
            styles.centre,
            radius,
            { width: size, height: size, backgroundColor: field.normal.background },
          ]}
        >
          {content()}
        </View>
        {hasEditPicture && (
          <Text size={14} lineHeight={18} color="link">
            {t('signed_in.account.edit_picture')}
          </Text>
        )}
      </Pressable>
      {imagePicker}
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignSelf: 'stretch', alignItems: 'center', marginTop: 10, marginBottom: 25 },
  button: { alignItems: 'center', gap: 4 },
  centre: { alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute', end: 4, bottom: 4, width: 24, height: 24, borderRadius: 12 },
});
