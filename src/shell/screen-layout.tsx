/*
 * Nests the children in the field lock, the lock in the crash boundary, and all of it in the
 * safe-area wrapper.
 */
import type { ReactNode } from 'react';

import { FieldLock } from '#/components/field-lock';
import { withSafeAreaProviders } from '#/components/layout';

import { CrashBoundary } from './crash-boundary';

export const ScreenLayout = withSafeAreaProviders(function ScreenLayout({
  children,
}: {
  children: ReactNode;
}) {
  return (
    <CrashBoundary>
      <FieldLock>{children}</FieldLock>
    </CrashBoundary>
  );
});
