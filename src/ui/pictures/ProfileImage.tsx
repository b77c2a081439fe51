import { useState } from 'react';
import { Pressable, StyleSheet, View, type ViewProps } from 'react-native';
import { useTranslation } from '@/localisation/useTranslation';
import { Photo } from '@/platform/views/Photo';
import { Icon } from '../Icon';
import { Logo } from '../Logo';
import { Text } from '../Text';
import { avatarColor } from '../theme/avatarColor';
import { useTheme } from '../theme/useTheme';
import { GrayscaleOverlay } from './GrayscaleOverlay';
import { ImagePortal } from './ImagePortal';

type ProfileImageProps = ViewProps & {
  initials?: string | null;
  image?: { uri?: string | null };
  /** The picture to show full screen instead of `image`. */
  largeImage?: { uri?: string | null };
  /** The diameter, without the ring that `paid` adds. */
  size?: number;
  showYou?: boolean;
  paid?: boolean;
  /** Shows the logo badge for a contact who uses the app. */
  isZelvantoContact?: boolean;
  userId?: string;
  grayscale?: boolean;
  /** Whether a press on the photo shows it full screen. */
  portal?: boolean;
  /** Whose photo `portal` opens, for screen readers. */
  name?: string;
};

/** A person's avatar: their photo, else their initials on their colour, else a generic icon. */
export function ProfileImage({
  initials,
  image,
  largeImage,
  size = 50,
  showYou = false,
  paid = false,
  isZelvantoContact = false,
  userId,
  grayscale = false,
  portal = false,
  name,
  style,
  ...props
}: ProfileImageProps) {
  const { container, label, border } = useTheme().colors;
  const { t } = useTranslation();
  // Stored with the URI, because a list may recycle this component for another person.
  const [load, setLoad] = useState<{ uri: string; state: 'ready' | 'error' }>();

  const uri = image?.uri;
  const loadState = load?.uri === uri ? load?.state : undefined;
  const isAnonymous = !uri && !initials && !userId;
  const ownColor = userId && !grayscale ? avatarColor(userId) : undefined;
  const plainColor = (grayscale ? container.grayscale : container.initials).background;
  const labelColor = ownColor ? 'avatar' : 'initials';
  const photoLabel = [t('general.photo'), name || initials].filter(Boolean).join(', ');

  const layer = [
    styles.layer,
    { width: size, height: size, borderRadius: size / 2 },
    paid && { borderWidth: 3, borderColor: container.secondary.background },
  ];
  const photo = loadState === 'error' ? undefined : uri;
  const contents = (
    <>
      {isAnonymous ? (
        <Icon name="person" size={size * 0.6} color={label[labelColor].foreground} />
      ) : (
        loadState !== 'ready' && (
          <Text
            size={Math.round((18 * size) / 50)}
            color={labelColor}
            centered
            aria-hidden
            numberOfLines={1}
            style={styles.capitals}
          >
            {initials}
          </Text>
        )
      )}
      {photo && (
        <Photo
          uri={photo}
          // The grayscale overlay would cover the initials.
          isHidden={grayscale && loadState !== 'ready'}
          onLoad={() => setLoad({ uri: photo, state: 'ready' })}
          onError={() => setLoad({ uri: photo, state: 'error' })}
        />
      )}
      {grayscale && loadState === 'ready' && <GrayscaleOverlay />}
    </>
  );
  const diameter = paid ? size + 4 : size;
  return (
    <View
      style={[
        styles.centre,
        {
          width: diameter,
          height: diameter,
          borderRadius: diameter / 2,
          backgroundColor: loadState === 'ready' ? undefined : (ownColor ?? plainColor),
        },
        style,
      ]}
      {...props}
    >
      {paid && (
        <View
          style={[
            styles.ring,
            { borderColor: grayscale ? border.primary : container.success.background },
          ]}
        />
      )}
      {photo && portal ? (
        <ImagePortal
          width={size}
          height={size}
          image={{ uri: largeImage?.uri || photo }}
          label={photoLabel}
        >
          {(thumbnail, open) => (
            <Pressable
              ref={thumbnail}
              role="button"
              aria-label={photoLabel}
              onPress={open}
              style={layer}
            >
              {contents}
            </Pressable>
          )}
        </ImagePortal>
      ) : (
        <View style={layer}>{contents}</View>
      )}
      {showYou && (
        <View
          style={[
            styles.pill,
            {
              paddingHorizontal: Math.round(size / 5),
              backgroundColor: container.pill.you.background,
            },
          ]}
        >
          <Text
            weight="bold"
            size={Math.round(size / 6)}
            lineHeight={Math.round(size / 6) + 1}
            color={container.pill.you}
            centered
            numberOfLines={1}
            style={styles.capitals}
          >
            {t('general.you.default')}
          </Text>
        </View>
      )}
      {isZelvantoContact && (
        <View style={styles.badge}>
          <Logo size={18} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  centre: { alignItems: 'center', justifyContent: 'center' },
  layer: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    isolation: 'isolate',
  },
  ring: { ...StyleSheet.absoluteFill, borderWidth: 4, borderRadius: '50%' },
  capitals: { textTransform: 'uppercase' },
  pill: { position: 'absolute', bottom: -5, paddingVertical: 4, borderRadius: 12 },
  badge: { position: 'absolute', bottom: -6, end: -2 },
});
