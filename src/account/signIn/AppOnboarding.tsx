import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInRight, FadeOutLeft, useReducedMotion } from 'react-native-reanimated';
import { useAppLanguage } from '@/localisation/useAppLanguage';
import { useTranslation } from '@/localisation/useTranslation';
import { Text } from '@/ui/Text';

/** The pictures for Dutch contain words, those for all other languages don't. */
const SLIDES = [
  {
    caption: 'signed_out.app_onboarding.keep_track',
    picture: require('@/assets/img/keep-track.svg'),
    dutchPicture: require('@/assets/img/keep-track-nl.svg'),
  },
  {
    caption: 'signed_out.app_onboarding.settle',
    picture: require('@/assets/img/settle.svg'),
    dutchPicture: require('@/assets/img/settle-nl.svg'),
  },
  {
    caption: 'signed_out.app_onboarding.send_payment',
    picture: require('@/assets/img/send-payment.svg'),
    dutchPicture: require('@/assets/img/send-payment-nl.svg'),
  },
  {
    caption: 'signed_out.app_onboarding.pay',
    picture: require('@/assets/img/pay.svg'),
    dutchPicture: require('@/assets/img/pay-nl.svg'),
  },
] as const;

const SLIDE_MS = 5000;

/** A slideshow of the app's main features. With reduced motion, only its first picture. */
export function AppOnboarding() {
  const { t } = useTranslation();
  const isDutch = useAppLanguage().startsWith('nl');
  const [index, setIndex] = useState(0);
  const isMotionReduced = useReducedMotion();

  useEffect(() => {
    if (isMotionReduced) return;
    const timer = setInterval(() => setIndex((last) => (last + 1) % SLIDES.length), SLIDE_MS);
    return () => clearInterval(timer);
  }, [isMotionReduced]);

  return (
    <View style={styles.frame}>
      {SLIDES.map(({ caption, picture, dutchPicture }, place) => (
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
                  source={isDutch ? dutchPicture : picture}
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
