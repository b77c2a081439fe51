/** Default categories: for an uncategorised expense or income, and for a money transfer. */
export const DEFAULT_CATEGORY_ID = 999999999;
export const DEFAULT_MONEY_TRANSFER_CATEGORY_ID = 60000800;

/** The fallback main category. */
export const DEFAULT_MAIN_CATEGORY_ID = 999900000;
