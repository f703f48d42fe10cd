import type { PressableProps, StyleProp, ViewStyle } from 'react-native';

export type TouchArea = {
  role: PressableProps['role'];
  rippleColor: string;
  /** Whether the ripple is drawn over the content or under it. */
  isOverContent: boolean;
  style: StyleProp<ViewStyle>;
};

/** What a pressable needs to answer a touch with a ripple. */
export function touchArea({ role, rippleColor, isOverContent, style }: TouchArea): PressableProps {
  return { android_ripple: { color: rippleColor, foreground: isOverContent }, role, style };
}
