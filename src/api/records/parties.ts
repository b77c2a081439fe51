import type { PublicProfile } from './members';

/** Payer or beneficiary; somebody without an account has no user and no profile. */
export type Party = {
  user?: { id: string } | null;
  public_profile?: (Pick<PublicProfile, 'id'> & Partial<PublicProfile>) | null;
};

/** The payment through which a payable was, or is being, paid. */
export type EffectivePayment = { payment: { id: string } | null };

export type EffectivePaymentRequest = {
  payment_request: { id: string; token?: string | null } | null;
};
