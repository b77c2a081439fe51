import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInRight, FadeOutLeft } from 'react-native-reanimated';
import { useTranslation } from '@/localisation/useTranslation';
import { Text } from '@/ui/Text';

const SLIDES = [
  {
    picture: require('@/assets/img/keep-track.svg'),
    caption: 'signed_out.app_onboarding.keep_track',
  },
  { picture: require('@/assets/img/settle.svg'), caption: 'signed_out.app_onboarding.settle' },
  {
    picture: require('@/assets/img/send-payment.svg'),
    caption: 'signed_out.app_onboarding.send_payment',
  },
  { picture: require('@/assets/img/pay.svg'), caption: 'signed_out.app_onboarding.pay' },
] as const;

const SLIDE_MS = 5000;

/** A slideshow of the app's main features. */
export function AppOnboarding() {
  const { t } = useTranslation();
  const [index, setIndex] = useState(0);

  useEffect(() => {
    const timer = setInterval(() => setIndex((last) => (last + 1) % SLIDES.length), SLIDE_MS);
    return () => clearInterval(timer);
  }, []);

  return (
    <View style={styles.frame}>
      {SLIDES.map(({ picture, caption }, place) => (
        // In browsers an exiting animation only runs if its parent stays mounted.
        <View key={caption} style={styles.slide}>
          {place === index && (
            <>
              <Animated.View
                entering={FadeInRight.duration(1000)}
                exiting={FadeOutLeft.duration(1000)}
                style={styles.picture}
              >
                <Image
                  aria-hidden
                  source={picture}
                  contentFit="contain"
                  style={StyleSheet.absoluteFill}
                />
              </Animated.View>
              <Animated.View
                entering={FadeInRight.delay(200).duration(800)}
                exiting={FadeOutLeft.delay(200).duration(800)}
              >
                <Text weight="bold" size={20} lineHeight={26} centered style={styles.caption}>
                  {t(caption)}
                </Text>
              </Animated.View>
            </>
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, minHeight: 200, overflow: 'hidden' },
  slide: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 24 },
  picture: { flexShrink: 1, width: '100%', maxWidth: 420, maxHeight: '70%', aspectRatio: 4 / 3 },
  caption: { maxWidth: 270 },
});
