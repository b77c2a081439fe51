import { type Context, Hono } from 'hono';
import { html } from 'hono/html';
import type { Amount } from '@/api/records/amount';
import { CURRENCIES } from '@/money/currencies/table';
import { htmlPage } from '../pages/htmlPage';
import { settleIdOf } from '../payables/commitments';
import type { Database } from '../store/database';

const TEXTS = {
  en: { title: 'Settlement', pays: 'pays', even: 'Everybody was even.' },
  nl: { title: 'Verrekening', pays: 'betaalt', even: 'Iedereen stond quitte.' },
};

export function reportUrls(c: Context, token: string) {
  const address = `${new URL(c.req.url).origin}/reports/${token}`;
  return { en: `${address}/en`, nl: `${address}/nl` };
}

function formatAmount({ fractional, currency }: Amount, language: string) {
  const { subunit_to_unit = 100 } = CURRENCIES[currency] ?? {};
  // By itself, `Intl` writes some currencies that have minor units without decimals.
  const minimumFractionDigits = Math.log10(subunit_to_unit);
  return new Intl.NumberFormat(language, {
    style: 'currency',
    currency,
    minimumFractionDigits,
    maximumFractionDigits: minimumFractionDigits,
  }).format(fractional / subunit_to_unit);
}

/** Stands in for a settlement's PDF report: a page that lists its payments. */
export const reportPages = (database: Database) =>
  new Hono().get('/:token/:language', (c) => {
    const [settle] = database.settles.where((row) => row.report_token === c.req.param('token'));
    if (!settle) return c.notFound();

    const language = c.req.param('language') === 'nl' ? 'nl' : 'en';
    const { title, pays, even } = TEXTS[language];
    const payments = database.commitments
      .where((commitment) => settleIdOf(commitment) === settle.id)
      .map(
        ({ payer, beneficiary, amount }) =>
          html`<li>
            ${payer.member_instance.nickname} ${pays} ${beneficiary.member_instance.nickname}
            <strong>${formatAmount(amount, language)}</strong>
          </li>`,
      );
    return c.html(
      htmlPage(
        title,
        html`<main lang="${language}">
          <h1>${title}: ${database.lists.get(settle.list_id).name}</h1>
          <p>${settle.unique_name_attributes.date}</p>
          <article>${payments.length > 0 ? html`<ul>${payments}</ul>` : even}</article>
        </main>`,
      ),
    );
  });
