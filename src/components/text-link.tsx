import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { useThemeNative } from './theme';

/** A link within a text. */
export function TextLink({
  children,
  isDisabled = false,
  onPress,
}: {
  children: ReactNode;
  isDisabled?: boolean;
  onPress: () => void;
}) {
  return (
    <Text
      role="link"
      aria-disabled={isDisabled}
      onPress={isDisabled ? undefined : onPress}
      style={{ color: useThemeNative().primary }}
    >
      {children}
    </Text>
  );
}
