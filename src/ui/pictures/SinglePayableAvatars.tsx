import type { Party } from '@/api/records/parties';
import { DirectedAvatars, type PayableArrowDirection } from './DirectedAvatars';

type SinglePayableAvatarsProps = {
  direction: PayableArrowDirection;
  beneficiaryParticipant?: Party | null;
  payerParticipant?: Party | null;
  grayscale?: boolean;
};

const personOf = (party?: Party | null) => ({
  userId: party?.user?.id,
  name: party?.public_profile?.full_name,
  avatar: party?.public_profile?.avatar,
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
