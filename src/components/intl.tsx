import { createContext, createElement, Fragment, useContext, type ReactNode } from 'react';

import { createAppIntl, type AppIntl, type Message as MessageText } from '#/rules/intl';

const IntlContext = createContext<AppIntl>(createAppIntl({ locale: 'en' }));

export const IntlProvider = IntlContext.Provider;

export function useIntl(): AppIntl {
  return useContext(IntlContext);
}

/** A message whose arguments may be drawn pieces, such as links. Stands inside a text. */
export function Message({
  id,
  defaultMessage,
  values = {},
}: MessageText & { values?: Record<string, ReactNode> }) {
  const parts = useIntl().formatMessageParts<ReactNode>({ id, defaultMessage }, values as Record<string, string>);
  return createElement(Fragment, null, ...parts);
}
