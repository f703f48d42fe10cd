import { Alert, ToastAndroid } from 'react-native';

/** An error in a dialog of the system. */
export function alertError({ title, text }: { title?: string; text: string }) {
  Alert.alert(title, text);
}

/** A question that must be answered: neither the back button nor a tap outside closes it. */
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
  Alert.alert(
    title,
    text,
    [
      { text: buttonNoLabel, onPress: onButtonNoPress },
      { text: buttonYesLabel, onPress: onButtonYesPress },
    ],
    { cancelable: false },
  );
}

/** A short notice that goes away by itself. */
export function alertSuccess({ text }: { text: string }) {
  ToastAndroid.show(text, ToastAndroid.SHORT);
}
