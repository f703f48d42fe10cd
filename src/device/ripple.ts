import type { PressableProps, StyleProp, ViewStyle } from 'react-native';

export type RippleArea = {
  /** Whether the ripple is drawn over the content or under it. */
  isOverContent: boolean;
  /** Whether it is a button that can stay pressed, or keeps something open. */
  isToggle?: boolean;
  role?: PressableProps['role'];
  style: StyleProp<ViewStyle>;
};

/** Props that give a pressable its ripple. */
export function ripple(color: string, { isOverContent, role, style }: RippleArea): PressableProps {
  return { android_ripple: { color, foreground: isOverContent }, style, ...(role && { role }) };
}
