import type { ReactNode } from 'react';

import { FieldLock } from '#/components/field-lock';
import { withSafeAreaProviders } from '#/components/layout';
import { ScreenTitleProvider } from '#/components/screen-title';

import { CrashBoundary, MarkStarted } from './crash-boundary';

/** Wraps each screen: the first render has the insets, and a crash leaves other screens usable. */
export const ScreenLayout = withSafeAreaProviders(function ScreenLayout({
  children,
}: {
  children: ReactNode;
}) {
  return (
    <CrashBoundary>
      <ScreenTitleProvider>
        <FieldLock>{children}</FieldLock>
      </ScreenTitleProvider>
      <MarkStarted />
    </CrashBoundary>
  );
});
