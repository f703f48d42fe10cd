import type { ComponentProps, ReactNode } from 'react';

import { getErrorMessage, isFailure } from '#/rules/exceptions';
import type { Message } from '#/rules/intl';

import { useIntl } from './intl';
import { SectionGroup } from './layout';
import { PageBodyError, PageBodyLoadError, PageBodyLoading, SectionLoadError } from './page-bodies';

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
  children,
  errorText,
  query: { error, isLoading, retry },
}: {
  children?: ReactNode;
  errorText?: Message;
  query: QueryState;
}) {
  const intl = useIntl();
  if (isLoading) return <PageBodyLoading />;
  if (error && errorText) return <PageBodyLoadError error={error} text={errorText} onRetry={retry} />;
  if (!isFailure(error)) return children;
  return <PageBodyError text={getErrorMessage(error, intl)} onRetry={retry} />;
}

/** A section for a list that is part of a page. Without an entry it is left out, unless the list did not load. */
export function SectionGroupQuery({
  children,
  isEmpty,
  query: { error, retry },
  ...section
}: ComponentProps<typeof SectionGroup> & { isEmpty: boolean; query: Omit<QueryState, 'isLoading'> }) {
  if (isEmpty && !isFailure(error)) return null;
  return (
    <SectionGroup {...section}>
      {isEmpty ? <SectionLoadError error={error} onRetry={retry} /> : children}
    </SectionGroup>
  );
}
