/*
 * Picks the wording of a payable's title and its arrow together, so that they can't disagree.
 * Flags worked out by the rules go through a chain of early returns, and the chosen key is then
 * translated with the names of the people involved.
 */
import type { Translate } from '@/localisation/i18n';
import { PayableArrowDirection } from '@/ui/pictures/DirectedAvatars';
import { namesOf } from '../namesOf';
import type { SinglePayableProperties } from '../rules';

const { LeftToRight, RightToLeft } = PayableArrowDirection;

function sentenceOf({ spr, sp, canPay, isOriginalPayer, isSelfIncluded }: SinglePayableProperties) {
  if (sp.isPaid || sp.isMarkedAsPaid) {
    if (isOriginalPayer) return ['you_paid', LeftToRight] as const;
    if (spr.isBeneficiary) return ['payer_paid_you', LeftToRight] as const;
    // Two beneficiaries' views never get here: their own share made them the original payer above.
    // Other viewers read that same share as `beneficiary_paid`.
    return [isSelfIncluded ? 'beneficiary_paid' : 'payer_paid_beneficiary', LeftToRight] as const;
  }
  // Comes before the original payer's check, so a payer reads `pay_beneficiary` while paying is
  // possible and `beneficiary_request_from_you` once it isn't.
  if (canPay) return ['pay_beneficiary', LeftToRight] as const;
  if (isOriginalPayer) return ['beneficiary_request_from_you', RightToLeft] as const;
  if (spr.isBeneficiary) return ['you_request_from_payer', RightToLeft] as const;
  return ['beneficiary_request_from_payer', RightToLeft] as const;
}

/** The title of a payable's screen, and the direction of the arrow between its avatars. */
export function payableHeading(t: Translate, payable: SinglePayableProperties) {
  const [sentence, direction] = sentenceOf(payable);
  const title = t(`signed_in.single_payment_request.${sentence}`, namesOf(payable));
  return { title, direction };
}
