/*
 * Builds the title and message for sharing a request and hands them to the share function. Whether
 * an owed amount is given decides between a reminder about one share and an invitation to the
 * request as a whole. The link is that of the request in both cases.
 */
import { baseUrl } from '@/api/configuration';
import type { Amount } from '@/api/records/amount';
import { useTranslation } from '@/localisation/useTranslation';
import { useFormat } from '@/money/format/useFormat';
import { encodePayShareUrl, PayShareUrlType } from '@/payables/payShareUrl';
import { useShare } from '@/shell/toasts/useShare';
import { useAppSelector } from '@/state/hooks';
import type { SinglePaymentRequestProperties } from './rules';

/**
 * The order counts: a request that isn't open gets the split text whatever its amount, and a
 * missing amount is ruled out before a suggested and a fixed one are told apart.
 */
function textOf({ isOpen, isVariableAmount, hasAmount }: SinglePaymentRequestProperties) {
  if (!isOpen) return 'signed_in.single_payment_request.share.splitted_amount';
  if (!hasAmount) return 'signed_in.single_payment_request.share.open_variable_amount';
  return isVariableAmount
    ? 'signed_in.single_payment_request.share.open_suggested_amount'
    : 'signed_in.single_payment_request.share.open_fixed_amount';
}

/** Shares a request's link. With the amount of one share, the text reminds that share's payer. */
export function useShareSingleRequest() {
  const { t } = useTranslation();
  const { formatAmount } = useFormat();
  const share = useShare();
  const locale = useAppSelector(({ user }) => user.locale);

  return (request: SinglePaymentRequestProperties, owed?: Amount) => {
    const { singlePaymentRequestId: id, description } = request;
    const text = owed ? 'signed_in.single_payable.share.splitted_amount' : textOf(request);
    // For a share of 700 in a request of 1200, the text names 700. If there is no amount at all,
    // the placeholder is filled with an empty string.
    const amount = owed ?? request.amount;
    return share({
      title: t(`${text}.title`),
      message: t(`${text}.message`, {
        description,
        amount: amount ? formatAmount(amount) : '',
        url: baseUrl + encodePayShareUrl(PayShareUrlType.SinglePaymentRequest, id, locale),
      }),
    });
  };
}
