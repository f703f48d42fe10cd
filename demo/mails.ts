import type { DemoNetwork, Mail } from './network.ts';

/** What the platform would send by e-mail is kept here, to be read on the mail page. */
export function sendMail(network: DemoNetwork, mail: Omit<Mail, 'id' | 'date'>): void {
  network.mails.unshift({ id: network.createId('mail'), date: new Date().toISOString(), ...mail });
  network.log(`Mail to ${mail.to}: ${mail.subject}${mail.link === undefined ? '' : `\n  ${mail.link}`}`);
}
