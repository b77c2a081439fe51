// Which payment methods a public profile is asked for. Compared by identity: pass these very lists.

export const PAYMENT_METHOD_ALL = ['bank_account', 'paypal'] as const;
export const PAYMENT_METHOD_NONE = ['none'] as const;
