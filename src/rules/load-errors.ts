import { getExceptionCode } from './exceptions.ts';
import type { AppIntl, Message } from './intl.ts';

/**
 * What a page says in place of data that did not load: the page's own text ("Couldn't show bookings."), advice
 * when the connection was at fault, and the server's words.
 */
export function getLoadErrorTexts(
  error: unknown,
  text: Message,
  intl: AppIntl,
): { text: string; notice?: string } {
  const isOffline = getExceptionCode(error) === 'EXCEPTION_FETCH_FAILED';
  const advice = { id: 'OBhbPc', defaultMessage: 'Check the internet and try again.' };
  return {
    text: [intl.formatMessage(text), isOffline && intl.formatMessage(advice)].filter(Boolean).join(' '),
    // Of an answer that is no JSON, a proxy's page say, the error only tells how it could not be read.
    notice: error instanceof Error && !(error instanceof SyntaxError) ? error.message : undefined,
  };
}
