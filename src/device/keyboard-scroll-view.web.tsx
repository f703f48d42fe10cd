import { ScrollView, type ScrollViewProps } from 'react-native';

/** The browser itself keeps the focused field in view. */
export function KeyboardScrollView({
  bottomOffset: _,
  ...props
}: ScrollViewProps & { bottomOffset?: number }) {
  return <ScrollView {...props} />;
}
