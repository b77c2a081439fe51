import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Avatar } from '@/api/records/images';
import { Icon } from '../Icon';
import { useTheme } from '../theme/useTheme';
import { ProfileImage } from './ProfileImage';

/** Which way the arrow between the avatars points: from the payer to the beneficiary. */
export const PayableArrowDirection = { RightToLeft: 0, LeftToRight: 1 } as const;
export type PayableArrowDirection =
  (typeof PayableArrowDirection)[keyof typeof PayableArrowDirection];

type Person = { userId?: string; name?: string; avatar?: Avatar };

type DirectedAvatarsProps = {
  /** Without one, the beneficiary is shown alone. */
  payer?: Person;
  beneficiary: Person;
  arrowDirection: PayableArrowDirection;
  grayscale?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function DirectedAvatars({
  payer,
  beneficiary,
  arrowDirection,
  grayscale,
  style,
}: DirectedAvatarsProps) {
  const { colors } = useTheme();
  const payerIsFirst = arrowDirection === PayableArrowDirection.LeftToRight;
  const [first, second] = payerIsFirst ? [payer, beneficiary] : [beneficiary, payer];

  return (
    <View style={[styles.row, style]}>
      {first && <PersonAvatar {...first} grayscale={grayscale} />}
      {payer && (
        <Icon
          name={payerIsFirst ? 'arrowRight' : 'arrowLeft'}
          color={colors.label.primary.foreground}
        />
      )}
      {second && <PersonAvatar {...second} grayscale={grayscale} />}
    </View>
  );
}

const PersonAvatar = ({ userId, name, avatar, grayscale }: Person & { grayscale?: boolean }) => (
  <ProfileImage
    size={60}
    portal
    name={name}
    grayscale={grayscale}
    userId={userId}
    initials={avatar?.initials}
    image={{ uri: avatar?.image?.small }}
    largeImage={{ uri: avatar?.image?.large }}
  />
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 40 },
});
