/*
 * Shows the small picture of a list from the store, clipped to a rounded frame.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '@/state/hooks';
import { selectList } from '@/state/slices/lists';
import { GrayscaleOverlay } from '@/ui/pictures/GrayscaleOverlay';
import { Resource, useResource } from '@/ui/theme/useResource';

type ListPictureProps = { listId?: string; size: number; radius: number; grayscale?: boolean };

/** The picture of a stored list, or a placeholder. */
export function ListPicture({ listId = '', size, radius, grayscale }: ListPictureProps) {
  // Undefined when the list isn't stored or has no picture, and then the fallback is the source.
  const uri = useAppSelector((state) => selectList(state, listId)?.list.image.image?.small);
  // Used twice: instead of a missing picture, and as the placeholder while a real one loads.
  const fallback = useResource(Resource.Fallback);
  return (
    <View style={[styles.frame, { width: size, height: size, borderRadius: radius }]}>
      <Image
        aria-hidden
        source={uri ? { uri } : fallback}
        recyclingKey={listId}
        placeholder={fallback}
        placeholderContentFit="cover"
        style={StyleSheet.absoluteFill}
      />
      {grayscale && <GrayscaleOverlay />}
    </View>
  );
}

/**
 * Clipping is what rounds the corners of the image and the overlay, as both fill the frame.
 */
const styles = StyleSheet.create({ frame: { overflow: 'hidden', isolation: 'isolate' } });
