import { Alert, ToastAndroid } from 'react-native';

import { whenInForeground } from './app-state';

export function alertError({ title, text }: { title?: string; text: string }) {
  whenInForeground(() => Alert.alert(title, text));
}

/** React Native shows one dialog at a time: the next one closes this question, which counts as "no". */
export function alertConfirmation({
  title,
  text,
  buttonNoLabel,
  buttonYesLabel,
  onButtonNoPress,
  onButtonYesPress,
}: {
  title: string;
  text: string;
  buttonNoLabel: string;
  buttonYesLabel: string;
  onButtonNoPress?: () => void;
  onButtonYesPress?: () => void;
}) {
  const buttons = [
    { text: buttonNoLabel, onPress: onButtonNoPress },
    { text: buttonYesLabel, onPress: onButtonYesPress },
  ];
  whenInForeground(() =>
    Alert.alert(title, text, buttons, { cancelable: false, onDismiss: onButtonNoPress }),
  );
}

export function alertSuccess({ text }: { text: string }) {
  ToastAndroid.show(text, ToastAndroid.SHORT);
}
