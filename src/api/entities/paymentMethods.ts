// The payment methods to request with a public profile. They are compared by reference, so pass
// these constants, not copies.

export const PAYMENT_METHOD_ALL = ['bank_account', 'paypal'] as const;
export const PAYMENT_METHOD_NONE = ['none'] as const;
