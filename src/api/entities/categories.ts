/** What an expense or an income without a category counts as, and what a money transfer does. */
export const DEFAULT_CATEGORY_ID = 999999999;
export const DEFAULT_MONEY_TRANSFER_CATEGORY_ID = 60000800;

/** The main category of whatever fits nowhere else. */
export const DEFAULT_MAIN_CATEGORY_ID = 999900000;
