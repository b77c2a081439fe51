// Lengths are in UTF-16 code units, as in text inputs; amounts are in minor units.

/** For existing passwords, which may be shorter than today's minimum. */
export const MIN_PASSWORD_LEGACY_LENGTH = 1;
export const MIN_PASSWORD_LENGTH = 8;
export const MAX_PASSWORD_LENGTH = 255;
/** The wait before an email can be resent. */
export const RESEND_EMAIL_MINUTES = 5;

export const MIN_INPUT_LENGTH = 1;
export const MAX_INPUT_LENGTH = 255;
export const MAX_LIST_NAME_LENGTH = 30;
export const MAX_GROUP_NAME_LENGTH = 30;
export const MAX_MEMBER_NAME_LENGTH = 16;
/** How many avatars or names a row shows; the rest is shown as a count. */
export const MAX_MEMBER_ICON_VISIBLE = 5;

export const MAX_AMOUNT_INPUT_LENGTH = 12;
export const MAX_FRACTIONAL = 100_000_000_000_000;
export const MIN_FRACTIONAL = -MAX_FRACTIONAL;
/** The maximum transaction amount, and a higher one for low-value currencies. */
export const MAX_SUBUNIT_TO_UNIT_100M = 100_000_000;
export const MAX_SUBUNIT_TO_UNIT_100B = 100_000_000_000;
export const EXCHANGE_RATE_PRECISION = 6;

export const DEFAULT_CURRENCY = 'EUR';
export const POPULAR_CURRENCIES = ['EUR', 'GBP', 'USD', 'INR'];
