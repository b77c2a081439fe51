import { ListItemState } from '@/api/entities/enumerations';
import type { ListItemContainer, ListPaymentListItemContainer } from '@/api/records/listItems';
import type { ListMemberContainer } from '@/api/records/members';
import { truncateNickname } from '@/api/truncateNickname';
import type { Translate } from '@/localisation/i18n';
import {
  getPayableDescriptionTextKey,
  getPayableStatus,
  isPaidStatus,
  STATUS_TEXTS,
} from '@/payables/model';
import { getListItem } from '@/state/transactions/listItemRecords';

export function listItemName(container: ListItemContainer, t: Translate) {
  const { name } = getListItem(container);
  return name === '' && 'list_payment' in container
    ? t('signed_in.payments.balance_payment')
    : name;
}

/**
 * The transfer as its row shows it. A deletion strikes the row through, so one that had been paid still
 * says who paid whom, like an expense.
 */
export function transferInRow(container: ListPaymentListItemContainer) {
  const list_payment = { ...container.list_payment, status: ListItemState.Active };
  const before = { ...container, list_payment };
  return isPaidStatus(getPayableStatus(before)) ? before : container;
}

type Parties = { userId: string; payer?: ListMemberContainer; beneficiary?: ListMemberContainer };

/** Who paid or received an item, or where a transfer stands. Empty while the store lacks a member. */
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
  const transfer = transferInRow(container);
  if (getPayableStatus(transfer) === 'processing') return t(STATUS_TEXTS.processing);
  const isBeneficiary = beneficiary.member.user_id === userId;
  const role = isPayer ? 'payer' : isBeneficiary ? 'beneficiary' : 'other';
  return t(getPayableDescriptionTextKey(transfer, role), {
    payer: truncateNickname(name),
    beneficiary: truncateNickname(beneficiary.member.nickname),
  });
}
