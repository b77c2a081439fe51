/*
 * Gives a screen its props type from its route name.
 */
import type { InnerScreenProps, SinglePaymentRequestParams } from '@/shell/routing/screenParams';

export type SingleScreenProps<Name extends keyof SinglePaymentRequestParams> = InnerScreenProps<
  SinglePaymentRequestParams,
  Name
>;
