import { Pressable as NativePressable, type PressableProps } from 'react-native';

import { useMeantPress } from './press';

/** Without a ripple, unlike `Touchable`. React Native's own would also take stray second taps. */
export function Pressable({ onPress, ...props }: Omit<PressableProps, 'onPress'> & { onPress?: () => void }) {
  return <NativePressable {...props} onPress={useMeantPress(onPress)} />;
}
