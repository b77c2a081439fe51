import { PayableState } from '@/api/entities/enumerations';
import type { Amount } from '@/api/records/amount';
import type { Avatar } from '@/api/records/images';
import type { ListPaymentListItemContainer } from '@/api/records/listItems';
import type { Party } from '@/api/records/parties';
import type {
  CommitmentPayableItemContainer,
  DirectPayableItemContainer,
  PayableItemContainer,
  PaymentRequestPayableItemContainer,
  SinglePayableItemContainer,
  SinglePaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import type { Translate } from '@/localisation/i18n';
import { singlePayableProperties, singlePaymentRequestProperties } from '@/single-requests/rules';
import { getPayableInfo, isUser, type PayableInfo } from '../model';

export type BadgeState = 'paid' | 'pending' | 'declined' | 'cancelled' | 'expired';

export type CellPicture = {
  /** With one, the list's picture is shown, and the person's is small. */
  listId?: string;
  userId?: string;
  /** Without one, it is read from the person's public profile. */
  avatar?: Avatar;
  grayscale?: boolean;
  progress?: { count: number; filled: number };
};

/** What a row of the payments tab shows. */
type CellContent = {
  picture: CellPicture;
  subtitle: string;
  /** Otherwise the subtitle is cut after one line. */
  isSubtitleWhole?: boolean;
  title: string;
  amount?: Amount;
  isPayer: boolean;
  /** Money still has to move, so the amount is coloured. */
  isDue: boolean;
  isStruckThrough?: boolean;
  badge?: BadgeState;
  /** Replaces the badge's usual text. */
  badgeText?: string;
  /** "Pay" for the payer, "Request" for anybody else. */
  hasButton?: boolean;
};

type Context = {
  t: Translate;
  formatAmount: (amount: Amount) => string;
  userId: string;
  now: number;
  /** The name of the payable's list, if that is stored. */
  listName?: string;
  /** The stored request of a single payable. */
  request?: SinglePaymentRequestPayableItemContainer;
};

/** Undefined for a single payable whose request isn't stored. */
export function cellContent(container: PayableItemContainer, context: Context) {
  if ('commitment' in container) return commitmentCell(container, context);
  if ('payment_request' in container) return paymentRequestCell(container, context);
  if ('single_payment_request' in container) return singleRequestCell(container, context);
  if ('single_payable' in container) return singlePayableCell(container, context);
  return transferCell(container, context);
}

function sides({ payer, beneficiary, listId }: PayableInfo, userId: string) {
  const isPayer = isUser(payer, userId);
  return { isPayer, picture: { listId, userId: userIdOf(isPayer ? beneficiary : payer) } };
}

const userIdOf = (party?: Party | null) => party?.public_profile?.id ?? party?.user?.id;

type Names = { payer: string; beneficiary: string };

function debtText(t: Translate, isPayer: boolean, isPaid: boolean, names: Names) {
  if (isPaid) return t(`signed_in.settlements.${isPayer ? 'you_paid' : 'paid_you'}`, names);
  return t(`signed_in.settlements.${isPayer ? 'you_owe_to' : 'owes_you'}`, names);
}

const namesOf = (info: PayableInfo) => ({
  payer: info.payerName,
  beneficiary: info.beneficiaryName,
});

const titleInList = (info: PayableInfo, storedName?: string) =>
  [storedName || info.listName, info.description].filter(Boolean).join(' - ');

/** The first state that holds. */
const badgeOf = (states: Partial<Record<BadgeState, unknown>>) =>
  (Object.keys(states) as BadgeState[]).find((state) => states[state]);

function commitmentCell(
  container: CommitmentPayableItemContainer,
  { t, userId, listName }: Context,
): CellContent {
  const { payer, beneficiary, state, amount } = container.commitment;
  const info = getPayableInfo(container);
  const { isPayer, picture } = sides(info, userId);
  const number = info.settleNameAttributes?.daily_number ?? 1;
  const settlement =
    t('signed_in.settlements.full_settlement') + (number > 1 ? ` (${number})` : '');
  return {
    picture: { ...picture, listId: info.listId ?? '' },
    subtitle: debtText(t, isPayer, info.isPaid, {
      payer: payer.member_instance.nickname,
      beneficiary: beneficiary.member_instance.nickname,
    }),
    title: `${settlement}: ${info.listName || listName || ''}`,
    amount,
    isPayer,
    isDue: !info.isPaid,
    badge: badgeOf({ paid: info.isPaid, pending: state === PayableState.Unpaid }),
    hasButton: !info.isPaid,
  };
}

/** A money transfer in a list, or a direct payment. */
function transferCell(
  container: ListPaymentListItemContainer | DirectPayableItemContainer,
  { t, userId, listName }: Context,
): CellContent {
  const info = getPayableInfo(container);
  const { isPayer, picture } = sides(info, userId);
  const isPaid = info.state === PayableState.Paid;
  return {
    picture,
    subtitle: debtText(t, isPayer, isPaid, namesOf(info)),
    title:
      'list_payment' in container
        ? titleInList(info, listName)
        : info.description || t('signed_in.single_payment_request.direct_payment'),
    amount: info.sourceAmount,
    isPayer,
    isDue: !isPaid,
    badge: badgeOf({ paid: isPaid }),
  };
}

function paymentRequestCell(
  container: PaymentRequestPayableItemContainer,
  { t, userId, listName }: Context,
): CellContent {
  const { state, declined_at } = container.payment_request;
  const info = getPayableInfo(container);
  const { isPayer, picture } = sides(info, userId);
  const isCancelled = state === PayableState.Deleted;
  const ending = badgeOf({ paid: info.isPaid, declined: declined_at, cancelled: isCancelled });
  return {
    picture,
    subtitle: t(
      `signed_in.settlements.${isPayer ? 'requested_you' : 'you_requested'}`,
      namesOf(info),
    ),
    isSubtitleWhole: true,
    title: titleInList(info, listName),
    amount: info.sourceAmount,
    isPayer,
    isDue: state === PayableState.Unpaid && !declined_at,
    isStruckThrough: Boolean(declined_at) || isCancelled,
    badge: ending ?? 'pending',
    hasButton: !ending,
  };
}

function singlePayableCell(
  container: SinglePayableItemContainer,
  { t, userId, now, request }: Context,
): CellContent | undefined {
  if (!request) return undefined;
  const { spr, sp, isOriginalPayer, isActive, canPay } = singlePayableProperties(
    request,
    container,
    userId,
    now,
  );
  const progress = { count: spr.totalPayables, filled: spr.totalPayablesPaid };
  return {
    picture: {
      userId: spr.beneficiaryId,
      avatar: spr.beneficiaryParticipant?.public_profile?.avatar,
      grayscale: sp.isUnpaid && !isActive,
      progress: spr.isSplitted && spr.totalPayables > 1 ? progress : undefined,
    },
    subtitle: t(`signed_in.settlements.${sp.isPaid ? 'you_paid' : 'requested_you'}`, {
      beneficiary: spr.beneficiaryName,
    }),
    title: spr.description,
    amount: sp.amount,
    isPayer: isOriginalPayer,
    isDue: isActive,
    isStruckThrough: (sp.isDeclined || spr.isCancelled) && sp.isUnpaid,
    badge: badgeOf({
      paid: sp.isPaid,
      declined: sp.isDeclined,
      cancelled: spr.isCancelled,
      expired: spr.isExpired,
      pending: true,
    }),
    hasButton: canPay,
  };
}

function singleRequestCell(
  container: SinglePaymentRequestPayableItemContainer,
  { t, formatAmount, userId, now }: Context,
): CellContent {
  const request = singlePaymentRequestProperties(container, userId, now);
  const { totalPayables: count, totalPayablesPaid: filled, isSplitted, isFinished } = request;
  const badge = badgeOf({
    paid: request.isFullyPaid,
    cancelled: request.isCancelled,
    declined: request.isDeclined,
    expired: request.isExpired && !isFinished,
    pending: !isFinished,
  });

  const paid = t('signed_in.awaiting.paid');
  const counted = isSplitted ? `${filled}/${count} ${paid}` : `${paid} ${count}X`;
  const withTotal = `${counted} - ${formatAmount(request.totalAmountPaid)}`;
  const badgeTexts: Partial<Record<BadgeState, string>> = {
    paid: withTotal,
    pending: isSplitted ? counted : withTotal,
  };
  return {
    picture: {
      userId: request.beneficiaryId,
      progress: isSplitted && count > 0 ? { count, filled } : undefined,
    },
    subtitle: t(
      `signed_in.single_payment_request.${request.hasAmount ? 'you_request' : 'you_request_an_amount'}`,
    ),
    title: request.description,
    amount: request.amount,
    isPayer: !request.isBeneficiary,
    isDue: request.isActive,
    isStruckThrough: request.isCancelled && !request.isFullyPaid,
    badge,
    badgeText: badge && badgeTexts[badge],
    hasButton: request.isActive,
  };
}
