import { Children, type ReactNode } from 'react';

/** Whether nothing would be drawn: missing, an empty text, or only conditions that did not hold. */
export function isEmptyNode(node: ReactNode): boolean {
  return Children.toArray(node).every((part) => part === '');
}
