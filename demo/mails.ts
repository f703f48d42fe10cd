import { html } from 'hono/html';

import { createFamily } from './family.ts';
import type { DemoNetwork, Mail } from './network.ts';
import { showPage } from './pages.ts';

export function sendMail(network: DemoNetwork, mail: Omit<Mail, 'date'>): void {
  network.mails.unshift({ date: new Date().toISOString(), ...mail });
  network.log(`Mail to ${mail.to}: ${mail.subject}${mail.link === undefined ? '' : `\n  ${mail.link}`}`);
}

export const mailPage = createFamily();

mailPage.get('/', (c) => {
  const { mails } = c.env.network;
  return c.html(
    showPage(
      'Mail',
      mails.length === 0
        ? html`<p>Nothing yet. Codes and links for signing in arrive here.</p>`
        : html`${mails.map(
            ({ to, subject, text, link, date }) =>
              html`<article>
                <h2>${subject}</h2>
                <time datetime="${date}">${date.slice(11, 16)} UTC</time> to ${to}
                <p>${text}</p>
                ${link === undefined ? '' : html`<a href="${link}">${link}</a>`}
              </article>`,
          )}`,
    ),
  );
});
