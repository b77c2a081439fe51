import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';
import { html } from 'hono/html';
import { htmlPage } from '../pages/htmlPage';
import type { Database } from '../store/database';
import type { Mail } from '../store/rows';
import { now } from '../store/time';

export const sendMail = (database: Database, mail: Omit<Mail, 'id' | 'created_at'>) =>
  database.mails.put({ id: randomUUID(), created_at: now(), ...mail });

export const inbox = (database: Database) =>
  new Hono().get('/', (c) => {
    const mails = database.mails.where().reverse();
    return c.html(
      htmlPage(
        'Inbox',
        html`<h1>Inbox</h1>
          <p>All mails that this server would have sent, the newest first.</p>
          ${mails.map(
            (mail) => html`<article>
              <small>${new Date(mail.created_at * 1000).toLocaleString('en-GB')} · to ${mail.to}</small>
              <h2>${mail.subject}</h2>
              <p>${mail.text}</p>
              <a class="button" href="${mail.link}">Open</a>
            </article>`,
          )}
          ${mails.length === 0 ? html`<p>No mail yet.</p>` : ''}`,
      ),
    );
  });
