import { Hono } from 'hono';
import { html } from 'hono/html';
import { htmlPage } from './htmlPage';

/** Placeholders for the pages of a released app: terms, privacy policy, help, store listings. */
export const webSite = () =>
  new Hono().get('*', (c) => {
    const words = c.req.path.split('/').filter(Boolean).at(-1)?.replaceAll('-', ' ') ?? '';
    const title = words.charAt(0).toUpperCase() + words.slice(1);
    return c.html(
      htmlPage(
        title,
        html`<h1>${title}</h1>
          <p>This page stands in for the real one, to which a released app leads.</p>`,
      ),
    );
  });
