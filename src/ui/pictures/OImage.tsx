import { Image, type ImageProps } from 'expo-image';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { PressableOpacity } from '../PressableOpacity';
import { useTheme } from '../theme/useTheme';
import { FullImage } from './FullImage';

type Source = { uri?: string | null } | number;

type OImageProps = Omit<ImageProps, 'source'> & {
  source?: Source;
  /** The picture to show full screen instead of `source`. */
  largeImage?: Source;
  showFullImageOnPress?: boolean;
  squared?: boolean;
  onPressNoImage?: () => void;
};

/** The picture of a list, an expense or similar. For people, use `ProfileImage`. */
export function OImage({
  source,
  largeImage,
  showFullImageOnPress = false,
  squared = false,
  onPressNoImage,
  'aria-label': label,
  style,
  ...props
}: OImageProps) {
  const { background: backgroundColor } = useTheme().colors.container.secondary;
  const [isOpen, setIsOpen] = useState(false);
  const url = addressOf(largeImage) ?? addressOf(source);
  const onPress = showFullImageOnPress && url ? () => setIsOpen(true) : onPressNoImage;

  return (
    <>
      <PressableOpacity
        role={onPress ? 'button' : label ? 'img' : undefined}
        aria-label={label}
        disabled={!onPress}
        onPress={onPress}
      >
        <Image
          aria-hidden
          source={isBundled(source) ? source : addressOf(source)}
          style={[styles.image, squared && styles.squared, { backgroundColor }, style]}
          {...props}
        />
      </PressableOpacity>
      {url && <FullImage visible={isOpen} setVisible={setIsOpen} imageInfo={{ url, label }} />}
    </>
  );
}

/** A `require`d picture is typed as a number, but in browsers it is an address with a size. */
const isBundled = (source?: Source): source is number =>
  typeof source === 'number' || (source !== undefined && 'width' in source);

const addressOf = (source?: Source) => (!isBundled(source) && source?.uri) || undefined;

const styles = StyleSheet.create({
  image: { width: 60, height: 60, marginVertical: 10, borderRadius: 30 },
  squared: { borderRadius: 8 },
});
