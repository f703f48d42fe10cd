import type { ReactNode } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';

import type * as Phone from './keyboard';

export function KeyboardProvider({ children }: { children: ReactNode }) {
  return children;
}

export function KeyboardScrollView({
  bottomOffset: _,
  ...props
}: ScrollViewProps & { bottomOffset?: number }) {
  return <ScrollView {...props} />;
}

export const focusField: typeof Phone.focusField = (field) => field?.focus();

export const closeKeyboard: typeof Phone.closeKeyboard = async () => {};
