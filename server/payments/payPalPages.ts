import { Hono } from 'hono';
import { html } from 'hono/html';
import { readForm } from '../http/body';
import { htmlPage } from '../pages/htmlPage';
import { returnAddress } from '../pages/returnAddress';
import type { Database } from '../store/database';

const PERMISSIONS = '/myaccount/settings/permissions';

/** A fake PayPal: signing in connects a pending account, and the permissions page revokes it. */
export const payPalPages = (database: Database, appScheme: string) =>
  new Hono()
    .get('/sign-in/:id', (c) => {
      const { user_id } = database.financialAccounts.get(c.req.param('id'));
      return c.html(
        htmlPage(
          'PayPal',
          html`<h1>Connect PayPal</h1>
            <p>This page stands in for PayPal.</p>
            <form method="post">
              ${emailField(database.users.get(user_id).email)}
              <button class="button">Connect</button>
              <button class="button plain" name="cancel" value="true" formnovalidate>Cancel</button>
            </form>`,
        ),
      );
    })
    .post('/sign-in/:id', async (c) => {
      const finish = returnAddress(c.req.query('finish_url'), c.req.url, appScheme);
      const { email, cancel } = await readForm(c);
      const { id, state, payment_method } = database.financialAccounts.get(c.req.param('id'));
      if (!cancel && state === 'pending' && payment_method === 'paypal') {
        const connected = { state: 'active', external_account_id: email, oauth_url: null } as const;
        database.financialAccounts.change(id, connected);
      }
      return c.redirect(finish.href, 303);
    })
    .get(PERMISSIONS, (c) =>
      c.html(
        htmlPage(
          'PayPal',
          html`<h1>Permissions</h1>
            <p>This page stands in for PayPal. Enter the account that Zelvanto may no longer use.</p>
            <form method="post">
              ${emailField('')}
              <button class="button">Revoke</button>
            </form>`,
        ),
      ),
    )
    .post(PERMISSIONS, async (c) => {
      const { email = '' } = await readForm(c);
      const accounts = database.financialAccounts.where((row) => row.external_account_id === email);
      for (const { id } of accounts) database.financialAccounts.delete(id);
      const outcome = accounts.length > 0 ? 'Access revoked' : 'This account is not connected';
      return c.html(htmlPage('PayPal', html`<h1>${outcome}</h1><p>You can close this page.</p>`));
    });

const emailField = (value: string) =>
  html`<label>Email <input name="email" type="email" value="${value}" required /></label>`;
