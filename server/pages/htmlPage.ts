import { html } from 'hono/html';

/** The HTML layout of the server's own pages, such as the inbox. */
export const htmlPage = (title: string, content: unknown) => html`<!doctype html>
  <html lang="en">
    <head>
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${title} · Zelvanto</title>
      <style>
        :root {
          color-scheme: light dark;
          --line: light-dark(#e3e4ec, #3a3b47);
          --card: light-dark(#fff, #23242d);
          --soft: light-dark(#5d6072, #a9abbd);
          --accent: light-dark(#2473d5, #6ba1e3);
        }
        body {
          margin: 0 auto;
          max-width: 34rem;
          padding: 1.5rem 1rem;
          font: 1rem/1.5 system-ui, sans-serif;
          background: light-dark(#f5f6fa, #17181f);
        }
        h1 { font-size: 1.5rem; }
        h2 { margin: 0.25rem 0; font-size: 1.125rem; }
        p, small { color: var(--soft); overflow-wrap: anywhere; }
        article, form {
          margin: 1rem 0;
          padding: 1rem;
          border: 1px solid var(--line);
          border-radius: 0.75rem;
          background: var(--card);
        }
        label { display: block; margin-bottom: 1rem; color: var(--soft); }
        input {
          box-sizing: border-box;
          width: 100%;
          margin-top: 0.25rem;
          padding: 0.625rem;
          border: 1px solid var(--line);
          border-radius: 0.5rem;
          font: inherit;
        }
        .button {
          display: inline-block;
          padding: 0.5rem 1.25rem;
          border: 0;
          border-radius: 2rem;
          font: inherit;
          font-weight: 600;
          text-decoration: none;
          color: light-dark(#fff, #17181f);
          background: var(--accent);
          cursor: pointer;
        }
        .plain { color: var(--accent); background: none; }
      </style>
    </head>
    <body>
      ${content}
    </body>
  </html>`;
