import type { ReactNode } from 'react';

import { getErrorMessage, isFailure } from '#/rules/exceptions';
import type { Message } from '#/rules/intl';

import { useIntl } from './intl';
import { PageBodyError, PageBodyLoadError, PageBodyLoading } from './page-bodies';

/** How a request for something to show stands. */
export type QueryState = {
  error?: unknown;
  /** Nothing to show yet, and no failure to tell of. */
  isLoading: boolean;
  /** Asks again. */
  retry: () => void;
};

/**
 * In place of content that is not there: it loads, it could not be loaded, or, in the words of `children`, there is
 * none. A platform that fails or can't be reached is never told as "there is none"; its refusals are, unless the page
 * has a text for them.
 */
export function PageBodyQuery({
  canRetry = true,
  children,
  errorText,
  query: { error, isLoading, retry },
}: {
  canRetry?: boolean;
  children?: ReactNode;
  errorText?: Message;
  query: QueryState;
}) {
  const intl = useIntl();
  const onRetry = canRetry ? retry : undefined;
  if (isLoading) return <PageBodyLoading />;
  if (error && errorText) return <PageBodyLoadError error={error} text={errorText} onRetry={onRetry} />;
  if (!isFailure(error)) return children;
  return <PageBodyError text={getErrorMessage(error, intl)} onRetry={onRetry} />;
}
