import type { ReactNode } from 'react';

import { FieldLock } from '#/components/field-lock';
import { withSafeAreaProviders } from '#/components/layout';
import { ScreenTitle } from '#/components/screen-title';

import { CrashBoundary, MarkStarted } from './crash-boundary';

/** Around each screen: its first drawing already knows the insets, and a crash in it leaves the others usable. */
export const ScreenLayout = withSafeAreaProviders(function ScreenLayout({
  children,
}: {
  children: ReactNode;
}) {
  return (
    <CrashBoundary>
      <ScreenTitle>
        <FieldLock>{children}</FieldLock>
      </ScreenTitle>
      <MarkStarted />
    </CrashBoundary>
  );
});
