import { Children, type ReactNode } from 'react';

/** Whether nothing would render: missing, an empty text, or only false conditions. */
export function isEmptyNode(node: ReactNode): boolean {
  return Children.toArray(node).every((part) => part === '');
}
