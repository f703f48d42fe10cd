import type { ReactNode } from 'react';

import { withSafeAreaProviders } from '#/components/layout';

import { CrashBoundary } from './crash-boundary';

/** Around each screen: its first drawing already knows the insets, and a crash in it leaves the others usable. */
export const ScreenLayout = withSafeAreaProviders(function ScreenLayout({
  children,
}: {
  children: ReactNode;
}) {
  return <CrashBoundary>{children}</CrashBoundary>;
});
