import type { AccountNumber } from '@/api/records/payables';

/** "NL••INGB••••••1234": the server hides an IBAN's check digits behind "**". */
export const maskAccountNumber = ({ prefix, last_4 }: AccountNumber) =>
  `${prefix.replace('**', '••')}••••••${last_4}`;
