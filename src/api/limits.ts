// Lengths count UTF-16 units, as text inputs do; amounts count minor units.

/** For passwords that exist already, which may be older than the rule for new ones. */
export const MIN_PASSWORD_LEGACY_LENGTH = 1;
export const MIN_PASSWORD_LENGTH = 8;
export const MAX_PASSWORD_LENGTH = 255;
/** How long people wait before a mail can be sent to them again. */
export const RESEND_EMAIL_MINUTES = 5;

export const MIN_INPUT_LENGTH = 1;
export const MAX_INPUT_LENGTH = 255;
export const MAX_LIST_NAME_LENGTH = 30;
export const MAX_GROUP_NAME_LENGTH = 30;
export const MAX_MEMBER_NAME_LENGTH = 16;
/** The avatars or names shown in a row before the rest becomes a number. */
export const MAX_MEMBER_ICON_VISIBLE = 5;

export const MAX_AMOUNT_INPUT_LENGTH = 12;
export const MAX_FRACTIONAL = 100_000_000_000_000;
export const MIN_FRACTIONAL = -MAX_FRACTIONAL;
/** The largest transaction, and the largest one in currencies of little value. */
export const MAX_SUBUNIT_TO_UNIT_100M = 100_000_000;
export const MAX_SUBUNIT_TO_UNIT_100B = 100_000_000_000;
export const EXCHANGE_RATE_PRECISION = 6;

export const DEFAULT_CURRENCY = 'EUR';
export const POPULAR_CURRENCIES = ['EUR', 'GBP', 'USD', 'INR'];
