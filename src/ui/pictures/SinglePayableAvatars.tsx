import { StyleSheet, View } from 'react-native';
import type { Party } from '@/api/records/parties';
import { Icon } from '../Icon';
import { useTheme } from '../theme/useTheme';
import { ProfileImage } from './ProfileImage';

/** Which way the arrow between the avatars points: from the payer to the beneficiary. */
export const PayableArrowDirection = { RightToLeft: 0, LeftToRight: 1 } as const;
export type PayableArrowDirection =
  (typeof PayableArrowDirection)[keyof typeof PayableArrowDirection];

type SinglePayableAvatarsProps = {
  direction: PayableArrowDirection;
  beneficiaryParticipant: Party;
  payerParticipant: Party;
  grayscale?: boolean;
};

export function SinglePayableAvatars({
  direction,
  beneficiaryParticipant: beneficiary,
  payerParticipant: payer,
  grayscale = false,
}: SinglePayableAvatarsProps) {
  const { colors } = useTheme();
  const payerIsFirst = direction === PayableArrowDirection.LeftToRight;
  const [first, second] = payerIsFirst ? [payer, beneficiary] : [beneficiary, payer];
  const areTwoPeople = payer.user?.id !== beneficiary.user?.id;

  return (
    <View style={styles.row}>
      <ParticipantAvatar participant={first} grayscale={grayscale} />
      {areTwoPeople && (
        <>
          <View style={styles.arrow}>
            <Icon
              name={payerIsFirst ? 'arrowRight' : 'arrowLeft'}
              color={colors.label.primary.foreground}
            />
          </View>
          <ParticipantAvatar participant={second} grayscale={grayscale} />
        </>
      )}
    </View>
  );
}

function ParticipantAvatar({
  participant: { user, public_profile },
  grayscale,
}: {
  participant: Party;
  grayscale: boolean;
}) {
  const avatar = public_profile?.avatar;
  return (
    <ProfileImage
      size={60}
      portal
      grayscale={grayscale}
      userId={user?.id}
      initials={avatar?.initials}
      image={{ uri: avatar?.image?.small }}
      largeImage={{ uri: avatar?.image?.large }}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  arrow: { marginVertical: 18, marginHorizontal: 40 },
});
