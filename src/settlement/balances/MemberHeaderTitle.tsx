import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated';
import type { MemberTotal } from '@/api/records/balances';
import { truncateNickname } from '@/api/truncateNickname';
import { useTranslation } from '@/localisation/useTranslation';
import { Avatar } from '@/members/parts/Avatar';
import { fadeStyle } from '@/shell/headers/fadeStyle';
import { HeaderTitle } from '@/shell/headers/headerTitles';

const FADE_DISTANCE = 10;

type Member = MemberTotal['member_total']['member'];

/** Turns the title from "Balance" into the member once half of their profile has scrolled away. */
export function useMemberHeaderTitle(
  member: Member | undefined,
  translationY: SharedValue<number>,
  headerHeight: SharedValue<number>,
) {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    if (!member) return;
    navigation.setOptions({
      headerTitle: () => (
        <MemberHeaderTitle
          member={member}
          translationY={translationY}
          headerHeight={headerHeight}
        />
      ),
    });
  }, [navigation, member, translationY, headerHeight]);
}

type MemberHeaderTitleProps = {
  member: Member;
  translationY: SharedValue<number>;
  headerHeight: SharedValue<number>;
};

function MemberHeaderTitle({ member, translationY, headerHeight }: MemberHeaderTitleProps) {
  const { t } = useTranslation();
  // Until the profile is measured, the word stays.
  const pastMiddle = useDerivedValue(() =>
    headerHeight.get() > 0 ? translationY.get() - headerHeight.get() / 2 : -FADE_DISTANCE,
  );
  const word = useAnimatedStyle(() =>
    fadeStyle(interpolate(pastMiddle.get(), [-FADE_DISTANCE, 0], [1, 0], Extrapolation.CLAMP)),
  );
  const identity = useAnimatedStyle(() =>
    fadeStyle(interpolate(pastMiddle.get(), [0, FADE_DISTANCE], [0, 1], Extrapolation.CLAMP)),
  );
  const name = truncateNickname(member.nickname || member.full_name);

  return (
    <View style={styles.box}>
      <Animated.View style={[styles.layer, word]}>
        <HeaderTitle>{t('web.titles.balance')}</HeaderTitle>
      </Animated.View>
      <Animated.View style={[styles.layer, identity]}>
        <Avatar size={28} avatar={member.avatar} portal name={name} />
        <HeaderTitle style={styles.name}>{name}</HeaderTitle>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: 200, height: 28 },
  layer: {
    ...StyleSheet.absoluteFill,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  name: { flexShrink: 1, marginHorizontal: 0 },
});
