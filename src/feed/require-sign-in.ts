import { Keyboard } from 'react-native';

import { useNavigation } from '#/components/navigation';
import { useSession } from '#/shell/session';

/** Returns whether a member is signed in. Otherwise opens the sign-in modal, without a follow-up. */
export function useRequireSignIn(): () => boolean {
  const navigation = useNavigation();
  const user = useSession();
  return () => {
    if (user === null) {
      // A refocused field would ask again after the sign-in.
      Keyboard.dismiss();
      navigation.navigate('ModalAuthPopup');
    }
    return Boolean(user);
  };
}
