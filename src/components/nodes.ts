import { Children, type ReactNode } from 'react';

export function isEmptyNode(node: ReactNode): boolean {
  return Children.toArray(node).every((part) => part === '');
}
