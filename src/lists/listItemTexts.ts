import type { ListItemContainer } from '@/api/records/listItems';
import type { ListMemberContainer } from '@/api/records/members';
import { truncateNickname } from '@/api/truncateNickname';
import type { Translate } from '@/localisation/i18n';
import { getListItem } from '@/state/transactions/listItemRecords';

export function listItemName(container: ListItemContainer, t: Translate) {
  const { name } = getListItem(container);
  return name === '' && 'list_payment' in container
    ? t('signed_in.payments.balance_payment')
    : name;
}

type Parties = { userId: string; payer?: ListMemberContainer; beneficiary?: ListMemberContainer };

/** Who paid or received an item; empty while the store lacks one of these members. */
export function paidByText(
  container: ListItemContainer,
  { userId, payer, beneficiary }: Parties,
  t: Translate,
) {
  if (!payer) return '';
  const { user_id, nickname: name } = payer.member;
  const isPayer = user_id === userId;
  if ('expense' in container) {
    return isPayer
      ? t('signed_in.transactions.paid_by_you')
      : t('signed_in.transactions.paid_by', { name });
  }
  if ('income' in container) {
    return isPayer
      ? t('signed_in.transactions.received_by_you')
      : t('signed_in.transactions.received_by', { name });
  }

  if (!beneficiary) return '';
  const payerName = truncateNickname(name);
  const beneficiaryName = truncateNickname(beneficiary.member.nickname);
  if (isPayer) return t('signed_in.transactions.you_paid_beneficiary', { beneficiaryName });
  return beneficiary.member.user_id === userId
    ? t('signed_in.transactions.payer_paid_you', { payerName })
    : t('signed_in.transactions.payer_paid_beneficiary', { payerName, beneficiaryName });
}
