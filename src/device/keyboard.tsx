import { KeyboardAwareScrollView, type KeyboardAwareScrollViewProps } from 'react-native-keyboard-controller';

export { KeyboardProvider } from 'react-native-keyboard-controller';

/** Scrolls the focused field to at least `bottomOffset` above the on-screen keyboard. */
export function KeyboardScrollView(props: KeyboardAwareScrollViewProps) {
  return <KeyboardAwareScrollView {...props} />;
}
