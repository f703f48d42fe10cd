import type { PressableProps, StyleProp, ViewStyle } from 'react-native';

export type RippleArea = {
  isOverContent: boolean;
  isToggle?: boolean;
  role?: PressableProps['role'];
  style: StyleProp<ViewStyle>;
};

export function ripple(color: string, { isOverContent, role, style }: RippleArea): PressableProps {
  return { android_ripple: { color, foreground: isOverContent }, style, ...(role && { role }) };
}
