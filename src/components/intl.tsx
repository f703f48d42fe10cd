import { createContext, createElement, Fragment, useContext, type ReactNode } from 'react';

import type { AppIntl, Message as MessageText } from '#/rules/intl';

const IntlContext = createContext<AppIntl | null>(null);

export const IntlProvider = IntlContext.Provider;

export function useIntl(): AppIntl {
  const intl = useContext(IntlContext);
  if (!intl) throw new Error('A text is drawn before the language is known.');
  return intl;
}

/** Renders bare strings, so it belongs inside a `Text`. */
export function Message({
  id,
  defaultMessage,
  values = {},
}: MessageText & { values?: Record<string, ReactNode> }) {
  const parts = useIntl().formatMessageParts<ReactNode>(
    { id, defaultMessage },
    values as Record<string, string>,
  );
  return createElement(Fragment, null, ...parts);
}
