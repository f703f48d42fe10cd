import type { ComponentRef } from 'react';
import type { TextInput } from 'react-native';
import {
  KeyboardAwareScrollView,
  KeyboardController,
  type KeyboardAwareScrollViewProps,
} from 'react-native-keyboard-controller';

export { KeyboardProvider } from 'react-native-keyboard-controller';

export function KeyboardScrollView(props: KeyboardAwareScrollViewProps) {
  // Otherwise the page returns to where it was when the field was touched, whatever was scrolled since.
  return <KeyboardAwareScrollView disableScrollOnKeyboardHide {...props} />;
}

/**
 * "Back" and a lock during a request close the keyboard, but leave the focus in the field: focusing it again
 * would not reopen the keyboard.
 */
export function focusField(field: ComponentRef<typeof TextInput> | null) {
  if (field?.isFocused()) KeyboardController.setFocusTo('current');
  else field?.focus();
}

/** Leaves the focus in the field. Resolves once the page has moved back. */
export async function closeKeyboard() {
  // If the field is gone, the library never answers.
  const timeout = new Promise((resolve) => setTimeout(resolve, 500));
  await Promise.race([KeyboardController.dismiss({ keepFocus: true }), timeout]);
}
