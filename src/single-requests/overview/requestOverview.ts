import type { Amount } from '@/api/records/amount';
import type { Party } from '@/api/records/parties';
import type {
  SinglePayableItemContainer,
  SinglePaymentRequestPayableItemContainer,
} from '@/api/records/payables';
import { truncateNickname } from '@/api/truncateNickname';
import type { Translate } from '@/localisation/i18n';
import { namesOf } from '../namesOf';
import {
  type SinglePayableProperties,
  type SinglePaymentRequestProperties,
  singlePayableProperties,
  singlePaymentRequestProperties,
} from '../rules';

/** What the overview of a request shows and offers to one viewer. */
export type RequestOverview = {
  request: SinglePaymentRequestProperties;
  payables: SinglePayableProperties[];
  title: string;
  amount?: Amount;
  /** Drawn beside the beneficiary. */
  payer?: Party;
  isDeclined: boolean;
  canShare: boolean;
  canCancel: boolean;
  /** Without an id, the payment is a new one on an open request. */
  toPay?: { singlePayableId?: string; amount?: Amount; isRepeated?: boolean };
  /** The id of the payable that the viewer may decline. */
  toDecline?: string;
};

type Viewer = { t: Translate; userId: string; now: number };

/** Undefined while the payable that a one-on-one request is about isn't among `containers`. */
export function requestOverview(
  container: SinglePaymentRequestPayableItemContainer,
  containers: SinglePayableItemContainer[],
  { t, userId, now }: Viewer,
): RequestOverview | undefined {
  const request = singlePaymentRequestProperties(container, userId, now);
  const payables = containers.map((one) => singlePayableProperties(container, one, userId, now));
  if (!request.isOneOnOne) return { request, payables, ...withMany(t, request, payables) };

  const index = payables.findIndex(
    ({ sp }) => payables.length === 1 || sp.splittedUserId !== request.beneficiaryId,
  );
  const payable = payables[index];
  if (!payable) return undefined;
  const mayDecline = Boolean(containers[index]?.permissions?.delete);
  const view = request.isBeneficiary ? asBeneficiary(t, payable) : asPayer(t, payable, mayDecline);
  return { request, payables, isDeclined: payable.sp.isDeclined, ...view };
}

function withMany(
  t: Translate,
  request: SinglePaymentRequestProperties,
  payables: SinglePayableProperties[],
) {
  const { amount, description, isBeneficiary, canShare } = request;
  const own = payables.find(({ sp }) => sp.isSplittedUser && sp.isUnpaid);
  const due = own?.canPay ? own.sp : undefined;
  const isRepeated = payables.some(
    ({ sp, status }) => sp.isPayer && (status === 'paid' || status === 'processing'),
  );
  const [plain, withoutAmount] = isBeneficiary
    ? (['you_request', 'you_request_an_amount_for'] as const)
    : (['beneficiary_requests', 'beneficiary_request_an_amount_for'] as const);
  return {
    title: t(`signed_in.single_payment_request.${amount ? plain : withoutAmount}`, {
      beneficiaryName: truncateNickname(request.beneficiaryName),
      description,
    }),
    amount,
    isDeclined: false,
    canShare,
    canCancel: canShare && !own,
    toPay: due ?? (request.canPay ? { amount, isRepeated } : undefined),
    toDecline: due?.singlePayableId,
  };
}

function asBeneficiary(t: Translate, payable: SinglePayableProperties) {
  const { spr, canShare } = payable;
  const hasOwnShare = spr.totalPayables !== 1;
  return {
    title: hasOwnShare
      ? t('signed_in.single_payment_request.you_request')
      : t('signed_in.single_payment_request.you_request_from_payer', namesOf(payable)),
    amount: spr.amount,
    payer: hasOwnShare ? undefined : (payable.originalPayerParticipant ?? {}),
    canShare,
    canCancel: canShare,
  };
}

function asPayer(t: Translate, payable: SinglePayableProperties, mayDecline: boolean) {
  const { sp, isOriginalPayer, canPay } = payable;
  return {
    title: t(
      `signed_in.single_payment_request.beneficiary_request_from_${isOriginalPayer ? 'you' : 'payer'}`,
      namesOf(payable),
    ),
    amount: sp.amount,
    payer: payable.originalPayerParticipant ?? {},
    canShare: false,
    canCancel: false,
    toPay: canPay ? sp : undefined,
    toDecline: mayDecline ? sp.singlePayableId : undefined,
  };
}

/** How a request has ended, or undefined while it is running. */
export function endingOf({ request, isDeclined }: RequestOverview) {
  if (request.isFullyPaid) return 'paid';
  if (isDeclined) return 'declined';
  if (request.isCancelled) return 'cancelled';
  if (request.isFinished) return 'times_paid';
  return request.isExpired ? 'expired' : undefined;
}
