import { setStringAsync } from 'expo-clipboard';

import type { AppIntl } from '#/rules/intl';

import { alertSuccess } from './alerts';

export async function copyToClipboard({ intl, text }: { intl: AppIntl; text: string }) {
  try {
    await setStringAsync(text);
    alertSuccess({
      text: intl.formatMessage({
        id: 'suite-alerts-copied-to-clipboard',
        defaultMessage: 'Copied to clipboard.',
      }),
    });
  } catch (error) {
    console.warn('Not copied:', error);
  }
}
