/*
 * Turns one payable into the plain data that a row of the payments tab draws. The property found
 * on the container picks one of three builders: one for payables with a payer and a beneficiary,
 * one for a single payable, and one for a single payment request. Each builder works out the
 * status first and derives subtitle, badge, strike-through and button from it. Nothing here reads
 * a store or a clock: the viewer, the time, the formatters and the stored request all come in
 * through the context.
 */
import { compact } from 'es-toolkit/array';
import type { Amount } from '@/api/records/amount';
import type { Avatar } from '@/api/records/images';
import type { Party } from '@/api/records/parties';
import type {
  PayableItemContainer,
  SinglePayableItemContainer,
  SinglePaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import type { Translate } from '@/localisation/i18n';
import { singlePayableProperties, singlePaymentRequestProperties } from '@/single-requests/rules';
import {
  getPayableDescriptionTextKey,
  getPayableInfo,
  isOwed,
  isPaidStatus,
  isUser,
  type PayableInfo,
  STATUS_TEXTS,
  type TwoPartyPayable,
} from '../model';

/**
 * The order of this union has no effect. When several states hold, the order of keys in the object
 * given to `badgeOf` decides.
 */
export type BadgeState = 'paid' | 'processing' | 'pending' | 'declined' | 'cancelled' | 'expired';

export type CellPicture = {
  /** With one, the list's picture is shown, and the person's is small. */
  listId?: string;
  userId?: string;
  /** Without one, it is read from the person's public profile. */
  avatar?: Avatar;
  grayscale?: boolean;
  /**
   * Parts paid out of all parts. Left out when there is nothing to divide.
   */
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

/**
 * Each builder reads only what it needs: `listName` and `formatName` serve two-party titles,
 * `request` serves single payables, `formatAmount` serves single requests, and `now` serves both
 * single kinds.
 */
type Context = {
  t: Translate;
  formatAmount: (amount: Amount) => string;
  formatName: (name: string) => string;
  userId: string;
  now: number;
  /** The name of the payable's list, if that is stored. */
  listName?: string;
  /** The stored request of a single payable. */
  request?: SinglePaymentRequestPayableItemContainer;
};

/** Undefined for a single payable whose request isn't stored. */
export function cellContent(container: PayableItemContainer, context: Context) {
  // These two checks also narrow the type, so that what reaches `twoPartyCell` has one payer and
  // one beneficiary.
  if ('single_payment_request' in container) return singleRequestCell(container, context);
  if ('single_payable' in container) return singlePayableCell(container, context);
  return twoPartyCell(container, context);
}

/**
 * Prefers the id of the public profile and falls back to the account's. Undefined for a missing
 * party or one with neither.
 */
const userIdOf = (party?: Party | null) => party?.public_profile?.id ?? party?.user?.id;

/** The first state that holds. */
const badgeOf = (states: Partial<Record<BadgeState, unknown>>) =>
  (Object.keys(states) as BadgeState[]).find((state) => states[state]);

/**
 * Reads the status from the stored payable alone, without payment evidence. The info, the due
 * check and the sentence all leave it out, so they agree on one status.
 */
function twoPartyCell(container: TwoPartyPayable, context: Context): CellContent {
  const info = getPayableInfo(container);
  const { status, payer, beneficiary, listId } = info;
  // Whoever isn't the payer gets the beneficiary's side: the payer's picture and the beneficiary's
  // wording.
  const isPayer = isUser(payer, context.userId);
  const isDue = isOwed(container);
  // Transfers never get a button here, even when one was asked for and therefore shows as due and
  // pending.
  const isTransfer = 'list_payment' in container || 'direct_payable' in container;
  const isDeleted = status === 'deleted';
  // A deleted payable shares the cancelled badge and the strike-through. Only its badge text
  // differs.
  const isCancelled = status === 'cancelled' || isDeleted;
  const isDeclined = status === 'declined';
  // Without a matching state there is no badge, as for a settled payable or a transfer that was
  // only begun.
  return {
    picture: { listId, userId: userIdOf(isPayer ? beneficiary : payer) },
    subtitle: context.t(
      getPayableDescriptionTextKey(container, isPayer ? 'payer' : 'beneficiary'),
      {
        payer: info.payerName,
        beneficiary: info.beneficiaryName,
      },
    ),
    isSubtitleWhole: 'payment_request' in container,
    title: titleOf(container, info, context),
    amount: info.sourceAmount,
    isPayer,
    isDue,
    isStruckThrough: isDeclined || isCancelled,
    badge: badgeOf({
      paid: info.isPaid,
      processing: status === 'processing',
      declined: isDeclined,
      cancelled: isCancelled,
      pending: isDue,
    }),
    badgeText: isDeleted ? context.t(STATUS_TEXTS.deleted) : undefined,
    hasButton: isDue && !isTransfer,
  };
}

function titleOf(container: TwoPartyPayable, info: PayableInfo, context: Context) {
  const { t, formatName, listName } = context;
  if ('direct_payable' in container) {
    return info.description || t('signed_in.single_payment_request.direct_payment');
  }
  // Requests and list transfers: `compact` drops an empty name or description, so no stray dash is
  // left over.
  if (!('commitment' in container)) {
    return compact([listName || info.listName, info.description])
      .map(formatName)
      .join(' - ');
  }
  // The number appears from the second settlement of a day on: 1 or none adds nothing, 2 adds "
  // (2)".
  const number = info.settleNameAttributes?.daily_number ?? 1;
  const settlement = t('signed_in.settlements.full_settlement');
  // The name that came with the settlement goes first here, whereas the branch above prefers the
  // stored name.
  const name = formatName(info.listName || listName || '');
  return `${settlement}${number > 1 ? ` (${number})` : ''}: ${name}`;
}

function singlePayableCell(
  container: SinglePayableItemContainer,
  { t, userId, now, request }: Context,
): CellContent | undefined {
  // Status, progress and the beneficiary all come from the request, so no row can be built without
  // it.
  if (!request) return undefined;
  const { spr, sp, status, isOriginalPayer, isActive, canPay } = singlePayableProperties(
    request,
    container,
    userId,
    now,
  );
  const progress = { count: spr.totalPayables, filled: spr.totalPayablesPaid };
  // Also true for "marked", so a share paid outside the app reads "you paid" too.
  const isPaid = isPaidStatus(status);
  // `pending` comes last and always holds, so this kind of row never lacks a badge. Progress needs
  // a split into at least two parts: with 3 parts and 1 paid it is 1 of 3, with a single part it
  // is left out.
  return {
    picture: {
      userId: spr.beneficiaryId,
      avatar: spr.beneficiaryParticipant?.public_profile?.avatar,
      grayscale: sp.isUnpaid && !isActive,
      progress: spr.isSplitted && spr.totalPayables > 1 ? progress : undefined,
    },
    subtitle: t(`signed_in.settlements.${isPaid ? 'you_paid' : 'requested_you'}`, {
      beneficiary: spr.beneficiaryName,
    }),
    title: spr.description,
    amount: sp.amount,
    isPayer: isOriginalPayer,
    isDue: isActive,
    isStruckThrough: status === 'declined' || status === 'cancelled',
    badge: badgeOf({
      paid: isPaid,
      processing: status === 'processing',
      declined: status === 'declined',
      cancelled: status === 'cancelled',
      expired: status === 'expired',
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
  // Fully paid comes first, so a cancelled request that was paid in full still shows as paid, and
  // isn't struck through either. A finished request for which none of the first three holds has no
  // badge.
  const badge = badgeOf({
    paid: request.isFullyPaid,
    cancelled: request.isCancelled,
    declined: request.isDeclined,
    expired: request.isExpired && !isFinished,
    pending: !isFinished,
  });

  const paid = t('signed_in.awaiting.paid');
  // With 1 of 3 paid, a split request reads "1/3", then the word for paid. One that isn't split
  // has the word first, then the count, as in "3X".
  const counted = isSplitted ? `${filled}/${count} ${paid}` : `${paid} ${count}X`;
  const withTotal = `${counted} - ${formatAmount(request.totalAmountPaid)}`;
  // A split request leaves out the total until it is fully paid. Cancelled, declined and expired
  // have no entry, so they keep the badge's usual text.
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
