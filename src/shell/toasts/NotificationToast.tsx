import { Image } from 'expo-image';
import { useCallback, useEffect, useRef, useState } from 'react';
import { AccessibilityInfo, Pressable, StyleSheet, View } from 'react-native';
import { Directions, Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Easing,
  FadeInDown,
  FadeOutUp,
  useAnimatedStyle,
  withSpring,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { TopLayer } from '@/platform/views/TopLayer';
import { useStableCallback } from '@/state/useStableCallback';
import { Icon } from '@/ui/Icon';
import { ProfileImage } from '@/ui/pictures/ProfileImage';
import { Text } from '@/ui/Text';
import { useTheme } from '@/ui/theme/useTheme';
import { safeAreaTopOffset } from '@/ui/window/safeAreaOffsets';
import { PushNotificationType } from '../push/messageTypes';
import { openRoute } from '../push/openRoute';
import { openOutsideUrl } from '../routing/openOutsideUrl';
import { type InAppNotification, NotificationStyle } from './notification';
import { useNotificationToast } from './useNotificationToast';
import { useTimeout } from './useTimeout';

const EASING = Easing.bezier(0.25, 0.1, 0.25, 1);
const ENTER = FadeInDown.duration(400).easing(EASING);
const LEAVE = FadeOutUp.duration(100).easing(EASING);

const SHOWN_MS = 5000;

/** A banner at the top of the window. */
export function NotificationToast() {
  const { notification, visible, setVisible } = useNotificationToast();
  const insets = useSafeAreaInsets();
  const text = [notification?.title, notification?.body].filter(Boolean).join('\n');

  const hide = useCallback(() => setVisible(false), [setVisible]);
  useTimeout(hide, visible ? SHOWN_MS : undefined, notification);

  // Screen readers announce role="alert" automatically in browsers, but not on phones.
  useEffect(() => {
    if (visible && text) AccessibilityInfo.announceForAccessibility(text);
  }, [visible, text]);

  function follow(pressed: InAppNotification) {
    hide();
    const hasOpened = openRoute(pressed.routeData, PushNotificationType.foreground);
    if (!hasOpened && pressed.url) openOutsideUrl(pressed.url);
  }

  return (
    <TopLayer content={visible && notification}>
      <View
        role="alert"
        pointerEvents="box-none"
        style={[styles.place, { paddingTop: safeAreaTopOffset(insets) }]}
      >
        {visible && notification && text && (
          <Toast
            notification={notification}
            onPress={() => follow(notification)}
            onDismiss={hide}
          />
        )}
      </View>
    </TopLayer>
  );
}

type ToastProps = { notification: InAppNotification; onPress: () => void; onDismiss: () => void };

function Toast({ notification, onPress, onDismiss }: ToastProps) {
  const [isPressed, setIsPressed] = useState(false);
  const scale = useAnimatedStyle(() => ({
    transform: [{ scale: withSpring(isPressed ? 1.01 : 1) }],
  }));
  // In browsers a mouse fling ends with a click event, which must not count as a press.
  const isFlung = useRef(false);
  const dismiss = useStableCallback(() => {
    isFlung.current = true;
    onDismiss();
  });
  const fling = Gesture.Fling().direction(Directions.UP).hitSlop(25).runOnJS(true).onStart(dismiss);

  const isMessage = notification.style === NotificationStyle.message;
  const Look = isMessage ? MessageCard : StatusPill;
  return (
    <Animated.View entering={ENTER} exiting={LEAVE} style={isMessage ? styles.wide : styles.narrow}>
      <GestureDetector gesture={fling}>
        <Animated.View style={scale}>
          <Pressable
            role="button"
            onPress={() => !isFlung.current && onPress()}
            onPressIn={() => setIsPressed(true)}
            onPressOut={() => setIsPressed(false)}
          >
            <Look {...notification} />
          </Pressable>
        </Animated.View>
      </GestureDetector>
    </Animated.View>
  );
}

function MessageCard({ title, body, avatar, userId, image }: InAppNotification) {
  const look = useTheme().colors.container.notification.normal;
  const [height, setHeight] = useState(0);
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[styles.card, { backgroundColor: look.background }]}
    >
      {avatar && (
        <View style={[styles.avatar, { borderColor: look.border }]}>
          <ProfileImage
            size={36}
            initials={avatar.initials}
            userId={userId ?? undefined}
            image={{ uri: avatar.image?.small }}
          />
        </View>
      )}
      <View style={styles.texts}>
        {title && (
          <Text weight="bold" size={13} color={look}>
            {title}
          </Text>
        )}
        {body && (
          <Text size={13} color={look}>
            {body}
          </Text>
        )}
      </View>
      {image && (
        <Image aria-hidden source={{ uri: image }} style={[styles.image, { width: height }]} />
      )}
    </View>
  );
}

function StatusPill({ style, body }: InAppNotification) {
  const { container, icon } = useTheme().colors;
  const look = container.notification.normal;
  return (
    <View style={[styles.pill, { backgroundColor: look.background }]}>
      <View>
        {style === NotificationStyle.success ? (
          <Icon name="checkCircle" size={24} color={icon.success.foreground} />
        ) : (
          <Icon name="syncError" size={24} color={icon.error.foreground} />
        )}
      </View>
      <Text size={14} color={look} centered style={styles.status}>
        {body}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center' },
  wide: { width: '95%' },
  narrow: { width: '72%' },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 5,
    overflow: 'hidden',
  },
  avatar: { borderWidth: 1, borderRadius: 19 },
  texts: { flex: 1 },
  // A square as tall as the card, but limited in width to leave room for a long text.
  image: { alignSelf: 'stretch', maxWidth: '33%', margin: -12, marginStart: 0 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderRadius: 32,
  },
  // Without `minWidth`, a long word would push the icon out in browsers.
  status: { flexShrink: 1, minWidth: 0 },
});
