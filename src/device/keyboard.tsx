import { KeyboardAwareScrollView, type KeyboardAwareScrollViewProps } from 'react-native-keyboard-controller';

export { KeyboardProvider } from 'react-native-keyboard-controller';

export function KeyboardScrollView(props: KeyboardAwareScrollViewProps) {
  return <KeyboardAwareScrollView {...props} />;
}
