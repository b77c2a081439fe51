import type { Party } from '@/api/records/parties';
import { useAppSelector } from '@/state/hooks';
import { PayableArrowDirection } from '@/ui/pictures/DirectedAvatars';
import { SinglePayableAvatars } from '@/ui/pictures/SinglePayableAvatars';

/** The signed-in user, with an arrow to the person who asks them for money. */
export function PayerAvatars({ beneficiary }: { beneficiary?: Party | null }) {
  const { id, avatar } = useAppSelector(({ user }) => user);
  return (
    <SinglePayableAvatars
      direction={PayableArrowDirection.LeftToRight}
      payerParticipant={{ user: { id }, public_profile: { id, avatar } }}
      beneficiaryParticipant={beneficiary}
    />
  );
}
