import type { ReactNode } from 'react';

/** The phone mirrors every style itself. */
export function DirectionRoot({ children }: { children: ReactNode }) {
  return children;
}
