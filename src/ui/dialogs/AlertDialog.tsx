/** Phones draw alerts themselves. */
export const AlertDialog = () => null;
