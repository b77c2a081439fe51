import type { Party } from '@/api/records/parties';
import { DirectedAvatars, type PayableArrowDirection } from './DirectedAvatars';

type SinglePayableAvatarsProps = {
  direction: PayableArrowDirection;
  beneficiaryParticipant: Party;
  payerParticipant: Party;
  grayscale?: boolean;
};

const personOf = ({ user, public_profile }: Party) => ({
  userId: user?.id,
  avatar: public_profile?.avatar,
});

export function SinglePayableAvatars({
  direction,
  beneficiaryParticipant,
  payerParticipant,
  grayscale,
}: SinglePayableAvatarsProps) {
  const payer = personOf(payerParticipant);
  const beneficiary = personOf(beneficiaryParticipant);
  return (
    <DirectedAvatars
      // The beneficiary's own share has one avatar and no arrow.
      payer={payer.userId === beneficiary.userId ? undefined : payer}
      beneficiary={beneficiary}
      arrowDirection={direction}
      grayscale={grayscale}
    />
  );
}
