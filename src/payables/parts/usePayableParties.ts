import type { Party } from '@/api/records/parties';
import { listMemberSelector } from '@/members/selectors';
import { usePublicProfile } from '@/payments/publicProfiles';
import { useAppSelector } from '@/state/hooks';
import { getPayableInfo, type TwoPartyPayable } from '../model';

/** The user id, name and avatar of payer and beneficiary. */
export function usePayableParties(container: TwoPartyPayable) {
  const info = getPayableInfo(container);
  const transfer = 'list_payment' in container ? container.list_payment : undefined;
  const listId = info.listId ?? '';
  return {
    payer: usePerson(info.payer, info.payerName, listId, transfer?.payer_id),
    beneficiary: usePerson(
      info.beneficiary,
      info.beneficiaryName,
      listId,
      transfer?.beneficiary_id,
    ),
  };
}

/** A transfer in the offline queue names only list members. */
function usePerson(party: Party | null, name: string, listId: string, memberId = '') {
  const member = useAppSelector((state) => listMemberSelector(state, listId, memberId)?.member);
  const userId = party?.user?.id ?? member?.user_id ?? undefined;
  const profile = usePublicProfile({ id: party?.public_profile?.id ?? userId });
  return {
    userId,
    name: name || member?.nickname || '',
    avatar: profile?.public_profile.avatar ?? member?.avatar,
  };
}
