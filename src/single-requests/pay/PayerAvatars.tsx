import type { Party } from '@/api/records/parties';
import { useTranslation } from '@/localisation/useTranslation';
import { useAppSelector } from '@/state/hooks';
import { PayableArrowDirection } from '@/ui/pictures/DirectedAvatars';
import { SinglePayableAvatars } from '@/ui/pictures/SinglePayableAvatars';

/** The signed-in user, with an arrow to the person who asks them for money. */
export function PayerAvatars({ beneficiary }: { beneficiary?: Party | null }) {
  const { t } = useTranslation();
  const { id, avatar } = useAppSelector(({ user }) => user);
  const public_profile = { id, avatar, full_name: t('general.you.default') };
  return (
    <SinglePayableAvatars
      direction={PayableArrowDirection.LeftToRight}
      payerParticipant={{ user: { id }, public_profile }}
      beneficiaryParticipant={beneficiary}
    />
  );
}
