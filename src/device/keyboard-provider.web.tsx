import type { ReactNode } from 'react';

/** Browsers move the page for their keyboards themselves. */
export function KeyboardProvider({ children }: { children: ReactNode }) {
  return children;
}
