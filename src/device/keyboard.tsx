import type { ComponentRef } from 'react';
import { Keyboard, type TextInput } from 'react-native';
import { KeyboardAwareScrollView, type KeyboardAwareScrollViewProps } from 'react-native-keyboard-controller';

export { KeyboardProvider } from 'react-native-keyboard-controller';

export function KeyboardScrollView(props: KeyboardAwareScrollViewProps) {
  return <KeyboardAwareScrollView {...props} />;
}

/** Closing the keyboard with "Back" leaves the focus in the field: focusing it again would not reopen it. */
export function focusField(field: ComponentRef<typeof TextInput> | null) {
  if (!Keyboard.isVisible()) field?.blur();
  field?.focus();
}
