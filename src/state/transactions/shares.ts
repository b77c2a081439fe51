import { ShareType } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { ShareAttributes } from '@/api/records/listItemBodies';
import type { ListSearchListItemContainer, Share, ShareContainer } from '@/api/records/listItems';
import type { ListMemberContainer } from '@/api/records/members';
import {
  isListSearchExpenseListItemContainer,
  isListSearchIncomeListItemContainer,
  isListSearchListPaymentListItemContainer,
} from './listSearchRecords';

/** A member's share in the editor. `id` is the member's id. */
export type GenericListShare = { id: string; meta: Share['meta']; source_amount?: Amount };

/** The editor's shares by member id, in the order in which the members are shown. */
export type GenericListShares = Record<string, GenericListShare>;

/** The minor units of a transaction or a share in the entered currency; 0 when it has none. */
export const fractionalOf = (record?: Pick<GenericListShare, 'source_amount'>) =>
  record?.source_amount?.fractional ?? 0;

export const isActiveShare = (share: GenericListShare) =>
  fractionalOf(share) !== 0 || share.meta.multiplier > 0;

export const transformSharesAttributesToShareContainerWithCurrency = (
  shares: ShareAttributes[],
  sourceCurrency: string,
  targetCurrency: string,
): ShareContainer[] =>
  shares.map(({ id, member_id, meta, amount, source_amount }) => ({
    share: {
      id,
      member_id,
      meta,
      member_instance_id: null,
      member_instance: null,
      amount: { ...amount, currency: targetCurrency },
      source_amount: { ...source_amount, currency: sourceCurrency } as Amount,
    },
  }));

export const transformShareContainerToShareAttributes = (
  shares: ShareContainer[],
): ShareAttributes[] =>
  shares.map(({ share: { id, member_id, meta, amount, source_amount } }) => ({
    id,
    member_id,
    meta,
    amount,
    source_amount,
  }));

export const toGenericListShares = (shares: ShareContainer[]): GenericListShares =>
  Object.fromEntries(
    shares.map(({ share: { member_id: id, meta, amount, source_amount } }) => [
      id,
      { id, meta, source_amount: source_amount ?? amount },
    ]),
  );

/** Leaves out shares without an amount. `exchange` converts to the list's currency. */
export const transformGenericListSharesToShareContainers = (
  shares: GenericListShares,
  exchange: (entered: Amount) => Amount,
): ShareContainer[] =>
  Object.values(shares).flatMap(({ id, meta, source_amount }) => {
    if (!source_amount?.fractional) return [];
    const isPercentage = meta.type === ShareType.Exact && meta.multiplier > 0;
    return {
      share: {
        id,
        member_id: id,
        member_instance_id: null,
        member_instance: null,
        amount: exchange(source_amount),
        source_amount,
        meta: isPercentage ? { ...meta, type: ShareType.Percent } : meta,
      },
    };
  });

/** Also matches by account: somebody who left and came back is another member now. */
const getListMemberShare = (shares: ShareContainer[], { member }: ListMemberContainer) =>
  shares.find(
    ({ share: { member_id, member_instance } }) =>
      member_id === member.id ||
      (member.user_id && member_instance?.user?.user.id === member.user_id),
  );

/** An item's effect on the user's balance in the list; null when it has none. */
export function getYourShareFractional(
  userId: string,
  container: ListSearchListItemContainer,
  currentMember?: ListMemberContainer,
  payerMember?: ListMemberContainer,
  beneficiaryMember?: ListMemberContainer,
): Amount | null {
  const isUser = (container: ListMemberContainer | undefined) =>
    container !== undefined &&
    (container.member.id === currentMember?.member.id || container.member.user_id === userId);

  if (isListSearchListPaymentListItemContainer(container)) {
    const { amount } = container.list_payment;
    if (isUser(payerMember)) return amount;
    return isUser(beneficiaryMember) ? { ...amount, fractional: -amount.fractional } : null;
  }

  const isIncome = isListSearchIncomeListItemContainer(container);
  if (!isIncome && !isListSearchExpenseListItemContainer(container)) return null;
  const item = isIncome ? container.income : container.expense;
  const paid = isUser(payerMember) ? item.amount.fractional : 0;
  const share = currentMember && getListMemberShare(item.shares, currentMember)?.share;
  const total = paid - (share?.amount?.fractional ?? 0);
  return total ? { ...item.amount, fractional: isIncome ? -total : total } : null;
}
