import { html, raw } from 'hono/html';
import type { HtmlEscapedString } from 'hono/utils/html';

import { createFamily } from './family.ts';

type Html = HtmlEscapedString | Promise<HtmlEscapedString>;

export function showPage(title: string, body: Html): Html {
  return html`<!doctype html>
    <html lang="en">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width" />
        <title>${title}</title>
        <style>
          ${raw(STYLE)}
        </style>
      </head>
      <body>
        <h1>${title}</h1>
        ${body}
      </body>
    </html>`;
}

const STYLE = `
  body { max-width: 36rem; margin: 2rem auto; padding: 0 1rem; font: 1rem/1.5 system-ui, sans-serif }
  body { color: #2b2620; background: #fbf6ee }
  article { margin: 1.5rem 0; padding: 1rem 1.25rem; background: #fff; border-radius: 0.75rem }
  h2 { margin: 0; font-size: 1.1rem }
  time { color: #75695c }
  a { color: #8a4a1c; overflow-wrap: anywhere }
  button { display: block; width: 100%; margin: 0.75rem 0; padding: 0.75rem; font: inherit; cursor: pointer }
  button { border: 1px solid #b8692f; border-radius: 2rem; color: #8a4a1c; background: none }
  button:first-of-type { color: #fff; background: #a85a24 }
`;

export const legalPages = createFamily();

legalPages.get('/privacy', (c) =>
  c.html(
    showPage(
      'Privacy policy',
      html`<p>
          Lantern Yard keeps your name, your bookings and what you write to others, and nobody else gets them.
        </p>
        <p>Your account and everything in it go when you delete it.</p>`,
    ),
  ),
);

legalPages.get('/terms', (c) =>
  c.html(
    showPage(
      'Terms of use',
      html`<p>Leave rooms as you would like to find them. Pay for what you book. Do not feed Biscuit.</p>`,
    ),
  ),
);
