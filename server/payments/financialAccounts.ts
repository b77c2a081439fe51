/*
 * Keeps the bank and PayPal accounts of users, and the steps to connect new ones. Bank accounts
 * are added by a function for other code to call; they can wait as pending until their due time,
 * when the completion step makes them active or inactive. PayPal accounts are created pending by a
 * route here, together with the address of a sign-in page. The routes check ownership before they
 * show or change an account, and keep at most one bank account active when the preference changes.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';
import { z } from 'zod';
import { BankId, BankType } from '@/api/entities/banks';
import type { FinancialAccountContainer } from '@/api/records/payables';
import type { User } from '@/api/records/users';
import { readBody } from '../http/body';
import type { SignedIn } from '../http/context';
import { filterList, page } from '../http/paging';
import { forbid, refuse } from '../http/refusal';
import type { Database } from '../store/database';
import { euros, makeBankAccount, makePayPalAccount } from '../store/records';
import type { FinancialAccountRow } from '../store/rows';
import { now } from '../store/time';

export const VERIFICATION_FEE = euros(35);

export const accountsOf = (database: Database, userId: string, method: 'bank' | 'paypal') =>
  database.financialAccounts.where(
    ({ user_id, payment_method }) => user_id === userId && payment_method === method,
  );

/**
 * For banks, the active account is the preferred one.
 */
export const activeAccountOf = (database: Database, userId: string, method: 'bank' | 'paypal') =>
  accountsOf(database, userId, method).find(({ state }) => state === 'active');

const BANKS = {
  ideal: { id: BankId.TRIO, prefix: 'NL**TRIO' },
  bancontact: { id: BankId.BANCONTACT_KBC_BANK, prefix: 'BE**7340' },
};

/** The account that a bank payment came from, with a made-up number. */
export function addBankAccount(
  database: Database,
  user: User,
  scheme: BankType,
  fields: Partial<FinancialAccountRow>,
) {
  const { id, prefix } = BANKS[scheme];
  // fields comes last, so a caller can replace any of the defaults, for example to set a due_at.
  // The upper bound of randomInt is exclusive, so the digits run from 1000 to 9999 and there are
  // always four.
  return database.financialAccounts.put(
    makeBankAccount(user, {
      bank: { bank: { id } },
      account_number: { prefix, last_4: String(randomInt(1000, 10_000)) },
      created_at: now(),
      ...fields,
    }),
  );
}

/** A verified account becomes the preferred one, unless there is one already. */
export function completeDueVerifications(database: Database) {
  // Accounts without a due_at aren't waiting for anything. The time is in milliseconds, as it is
  // compared with Date.now().
  const isDue = ({ due_at }: FinancialAccountRow) => due_at !== undefined && due_at <= Date.now();
  for (const { id, user_id } of database.financialAccounts.where(isDue)) {
    // Looked up anew for each account. If two accounts of one user fall due together and none is
    // active, the first becomes active and the second finds it and becomes inactive.
    const state = activeAccountOf(database, user_id, 'bank') ? 'inactive' : 'active';
    // Clearing due_at keeps the next run from picking the account up again and undoing a
    // preference chosen since.
    database.financialAccounts.change(id, { state, due_at: undefined });
  }
}

/**
 * Takes the owner and the due time out of the row, so they don't end up in an answer.
 */
const view = ({
  user_id: _owner,
  due_at: _due,
  ...financial_account
}: FinancialAccountRow): FinancialAccountContainer => ({ financial_account });

const preference = z.object({
  financial_account: z.object({ state: z.enum(['active', 'inactive']) }),
});
const connection = z.object({
  financial_account: z.object({ payment_method: z.literal('paypal'), oauth_intent: z.url() }),
});

export function financialAccountRoutes(database: Database) {
  const { financialAccounts } = database;

  function requireOwn(c: Context<SignedIn>) {
    const account = financialAccounts.get(c.req.param('id') ?? '');
    return account.user_id === c.var.user.id ? account : forbid('This is not your account.');
  }

  /** PayPal's sign-in page for this account. */
  async function oauthUrl(c: Context, id: string) {
    const { oauth_intent } = (await readBody(c, connection)).financial_account;
    // The path starts with a slash, so it replaces the path and query of oauth_intent and keeps
    // its scheme and host.
    const finish_url = new URL(`/paypal_status/${id}`, oauth_intent).href;
    // URLSearchParams encodes finish_url, so that its own slashes and colons survive as one
    // parameter. The page is on the host that received this call.
    return new URL(`/paypal/sign-in/${id}?${new URLSearchParams({ finish_url })}`, c.req.url).href;
  }

  const startVerification = (scheme: BankType) => async (c: Context<SignedIn>) => {
    // The same name is the key in the body and in the answer: 'ideal' gives ideal_verification.
    const name = `${scheme}_verification` as const;
    const body = await readBody(c, z.record(z.literal(name), z.object({ finish_url: z.url() })));
    // No account is made yet. The row remembers who started the verification and where to return
    // to, and the payment page finds it by the id in its address.
    const { id } = database.verifications.put({
      id: randomUUID(),
      user_id: c.var.user.id,
      scheme,
      finish_url: body[name].finish_url,
      answered: false,
    });
    const payment_url = new URL(`/payment-page/verifications/${id}`, c.req.url).href;
    return c.json({ [name]: { payment_url } }, 201);
  };

  return new Hono<SignedIn>()
    .get('/financial_accounts', (c) => {
      const states = filterList(c, 'state');
      const accounts = financialAccounts.where(
        ({ user_id, state }) =>
          user_id === c.var.user.id && (states.length === 0 || states.includes(state)),
      );
      return c.json(page(c, accounts, 100, view));
    })
    .get('/financial_accounts/verification_payment_info', (c) =>
      c.json({ verification_payment_info: { generic: { amount: VERIFICATION_FEE } } }),
    )
    .get('/financial_accounts/:id', (c) => c.json(view(requireOwn(c))))
    .patch('/financial_accounts/:id', async (c) => {
      const account = requireOwn(c);
      const { state } = (await readBody(c, preference)).financial_account;
      // PayPal accounts have no preference, and a pending bank account must first be verified.
      if (account.payment_method !== 'bank' || account.state === 'pending') {
        refuse('base', 'Only a verified bank account can be preferred.');
      }
      const preferred = activeAccountOf(database, account.user_id, 'bank');
      // The old preference goes first, so that two accounts aren't active at once. If it is this
      // very account, it is made inactive here and active again below. Choosing 'inactive' for the
      // preferred account leaves the user without one.
      if (preferred && state === 'active') {
        financialAccounts.change(preferred.id, { state: 'inactive' });
      }
      return c.json(view(financialAccounts.change(account.id, { state })));
    })
    .delete('/financial_accounts/:id', (c) => {
      const account = requireOwn(c);
      financialAccounts.delete(account.id);
      // The answer shows the account as it was before it was deleted.
      return c.json(view(account));
    })
    .post('/financial_accounts/ideal_verifications', startVerification(BankType.IDEAL))
    .post('/financial_accounts/bancontact_verifications', startVerification(BankType.BANCONTACT))
    .post('/financial_accounts', async (c) => {
      // The id is made up front, because the address of the sign-in page contains it and is stored
      // in the same row.
      const id = randomUUID();
      const account = makePayPalAccount(c.var.user, {
        id,
        state: 'pending',
        external_account_id: null,
        oauth_url: await oauthUrl(c, id),
        created_at: now(),
      });
      return c.json(view(financialAccounts.put(account)), 201);
    })
    .put('/paypal/financial_accounts/:id/oauth_url', async (c) => {
      // Gives an existing account a new sign-in address under the same id, replacing the stored
      // one, so no second account is needed to try again.
      const { id } = requireOwn(c);
      return c.json(view(financialAccounts.change(id, { oauth_url: await oauthUrl(c, id) })));
    });
}
