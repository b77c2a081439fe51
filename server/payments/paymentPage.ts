import { randomInt } from 'node:crypto';
import { Hono } from 'hono';
import { html } from 'hono/html';
import { readForm } from '../http/body';
import { htmlPage } from '../pages/htmlPage';
import { returnAddress } from '../pages/returnAddress';

/** A fake bank payment page, which redirects to `finish_url`. */
export const paymentPage = (appScheme: string) =>
  new Hono()
    .get('/', (c) => {
      returnAddress(c.req.query('finish_url'), c.req.url, appScheme);
      return c.html(
        htmlPage(
          'Payment',
          html`<h1>Pay</h1>
            <p>This page stands in for a bank. No money changes hands.</p>
            <form method="post">
              <button class="button" name="status" value="100">Pay</button>
              <button class="button plain" name="status" value="50">Pay later</button>
              <button class="button plain" name="status" value="-1">Cancel</button>
            </form>`,
        ),
      );
    })
    .post('/', async (c) => {
      const address = returnAddress(c.req.query('finish_url'), c.req.url, appScheme);
      const { status } = await readForm(c);
      address.searchParams.set('orderId', String(randomInt(1e9)));
      address.searchParams.set('orderStatusId', String(status));
      return c.redirect(address.href, 303);
    });
