import type { ReactNode } from 'react';

import { getErrorMessage, isUnexpectedError } from '#/rules/exceptions';
import type { Message } from '#/rules/intl';

import { useIntl } from './intl';
import { PageBodyError, PageBodyLoadError, PageBodyLoading } from './page-bodies';

export type QueryState = {
  error?: unknown;
  /** Neither data nor an error yet. */
  isLoading: boolean;
  retry: () => void;
};

/** `children` are for "nothing here". They also show after a refusal, unless there is an `errorText`. */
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
  if (!isUnexpectedError(error)) return children;
  return <PageBodyError text={getErrorMessage(error, intl)} onRetry={onRetry} />;
}
