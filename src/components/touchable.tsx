import type { ReactNode } from 'react';
import {
  Pressable,
  StyleSheet,
  View,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { keepsFocusOfField } from '#/device/keep-focus';
import { ripple } from '#/device/ripple';

import { useIsLocked } from './field-lock';
import { longPress, useMeantPress } from './press';

export type TouchableProps = Omit<
  PressableProps,
  'android_ripple' | 'children' | 'onLongPress' | 'onPress' | 'style'
> & {
  children?: ReactNode;
  onPress?: () => void;
  onLongPress?: () => void;
  rippleColor: string;
  /** For a toggle, such as a chip: whether it is on. */
  isPressed?: boolean;
  useForeground?: boolean;
  style?: StyleProp<ViewStyle>;
};

/**
 * Android draws the ripple over the whole rectangle: round corners need a clipping view around it. That view
 * needs the same `hitSlop`, or touches just outside it are lost.
 */
export function Touchable({
  disabled,
  onPress,
  onLongPress,
  role = 'button',
  rippleColor,
  isPressed,
  useForeground: isOverContent = false,
  style,
  ...props
}: TouchableProps) {
  const isDisabled = useIsLocked() || disabled;
  const isToggle = isPressed !== undefined || props['aria-expanded'] !== undefined;
  return (
    <Pressable
      {...props}
      disabled={isDisabled}
      // `aria-pressed` is for browsers; phones know only `selected`.
      aria-pressed={isPressed}
      accessibilityState={{ selected: isPressed }}
      {...ripple(rippleColor, { isOverContent, isToggle, role, style })}
      onPress={useMeantPress(onPress)}
      {...longPress(isDisabled ? undefined : onLongPress)}
    />
  );
}

/** Behind a control that is lower than a finger. Browsers move a touch to the nearest control by themselves. */
export function TouchArea({ isDisabled, onPress }: { isDisabled?: boolean; onPress: () => void }) {
  return (
    <View
      {...keepsFocusOfField}
      style={StyleSheet.absoluteFill}
      onStartShouldSetResponder={() => !isDisabled}
      onResponderRelease={useMeantPress(onPress)}
    />
  );
}
