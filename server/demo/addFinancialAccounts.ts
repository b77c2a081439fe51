/*
 * Gives some of the demo users a bank account, a PayPal account or both, all dated 60 days ago.
 * The two tables at the top decide who gets what, and each owner is looked up by email, so the
 * users must have been added first.
 */
import { BankId } from '@/api/entities/banks';
import type { Database } from '../store/database';
import { makeBankAccount, makePayPalAccount } from '../store/records';
import { DAY, now } from '../store/time';
import { idOf } from './idOf';
import { PEOPLE, type Person } from './people';

/** Emma and Daan have none, so that the reminder to connect one can be tried. */
const BANK_ACCOUNTS: [Person, BankId, prefix: string, last_4: string][] = [
  ['robin', BankId.ASN, 'NL**ASNB', '4821'],
  ['mila', BankId.ING, 'NL**INGB', '7305'],
  ['noah', BankId.BUNQ, 'NL**BUNQ', '1964'],
  ['priya', BankId.RABO, 'NL**RABO', '5540'],
  ['lucas', BankId.BANCONTACT_BELFIUS, 'BE**0680', '2287'],
  ['sofia', BankId.ABN, 'NL**ABNA', '9013'],
];

const WITH_PAYPAL: Person[] = ['robin', 'mila', 'sofia'];

export function addFinancialAccounts(database: Database) {
  const userOf = (person: Person) => database.users.get(idOf(PEOPLE[person].email));
  const created_at = now() - 60 * DAY;
  // The account's id is derived from the person alone, so a second row for the same person would
  // get the same id as the first.
  for (const [person, id, prefix, last_4] of BANK_ACCOUNTS) {
    database.financialAccounts.put(
      makeBankAccount(userOf(person), {
        id: idOf('bank', person),
        bank: { bank: { id } },
        account_number: { prefix, last_4 },
        created_at,
      }),
    );
  }
  for (const person of WITH_PAYPAL) {
    database.financialAccounts.put(makePayPalAccount(userOf(person), { created_at }));
  }
}
