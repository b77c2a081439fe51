import {
  id,
  maybe,
  number,
  optional,
  orAbsent,
  orNull,
  type RecordOf,
  record,
  recordOrEmpty,
  type TypeOf,
  text,
} from '../shape';
import { avatarShape } from './images';
import { paymentMethodsShape } from './members';

/** Payer or beneficiary; somebody without an account has no user and no profile. */
export type Party = RecordOf<typeof partyFields>;
export const partyFields = {
  user: maybe(record({ id })),
  public_profile: maybe(
    record({
      id,
      user_id: orAbsent(text),
      full_name: orAbsent(text),
      avatar: optional(avatarShape),
      created_at: orAbsent(number),
      payment_methods: maybe(paymentMethodsShape),
    }),
  ),
};

/** The payment through which a payable was, or is being, paid. */
export type EffectivePayment = TypeOf<typeof effectivePaymentShape>;
export const effectivePaymentShape = recordOrEmpty({ payment: orNull(record({ id })) });

export type EffectivePaymentRequest = TypeOf<typeof effectivePaymentRequestShape>;
export const effectivePaymentRequestShape = recordOrEmpty({
  payment_request: orNull(record({ id, token: maybe(text) })),
});
