import { Hono } from 'hono';
import { html } from 'hono/html';
import { randomToken } from '../accounts/sessions';
import { PEOPLE } from '../demo/people';
import { readForm } from '../http/body';
import type { Database } from '../store/database';
import { now } from '../store/time';
import { htmlPage } from './htmlPage';
import { returnAddress } from './returnAddress';

const {
  name: [first_name, last_name],
  email,
} = PEOPLE.robin;

const NAMES = { google: 'Google', apple: 'Apple' };

/** A fake Google and Apple sign-in: redirects back with an ID token for the person in the form. */
export const signInProvider = (database: Database, appScheme: string) =>
  new Hono()
    .get('/:provider{google|apple}', (c) => {
      returnAddress(c.req.query('redirect_uri'), c.req.url, appScheme);
      const name = NAMES[c.req.param('provider') as keyof typeof NAMES];
      return c.html(
        htmlPage(
          `Sign in with ${name}`,
          html`<h1>Sign in with ${name}</h1>
            <p>This page stands in for ${name}. Choose who you are.</p>
            <form method="post">
              <label>First name <input name="first_name" value="${first_name}" /></label>
              <label>Last name <input name="last_name" value="${last_name}" /></label>
              <label>
                Email <input name="email" type="email" value="${email}" />
              </label>
              <button class="button">Continue</button>
              <button class="button plain" name="cancel" value="true">Cancel</button>
            </form>`,
        ),
      );
    })
    .post('/:provider{google|apple}', async (c) => {
      const target = returnAddress(c.req.query('redirect_uri'), c.req.url, appScheme);
      const form = await readForm(c);
      const result = new URLSearchParams({ state: c.req.query('state') ?? '' });
      if (form.cancel) {
        result.set('error', 'access_denied');
      } else {
        const { id } = database.identities.put({
          id: identityToken({ nonce: c.req.query('nonce') }),
          provider: c.req.param('provider') as keyof typeof NAMES,
          email: form.email ?? '',
          first_name: form.first_name ?? '',
          last_name: form.last_name ?? '',
          expires_at: now() + 600,
        });
        result.set('id_token', id);
      }
      target.hash = String(result);
      return c.redirect(target.href, 303);
    });

/** An unsigned token in JWT format, so that the app can read its nonce from it. */
const identityToken = (claims: object) =>
  ['', Buffer.from(JSON.stringify(claims)).toString('base64url'), randomToken()].join('.');
