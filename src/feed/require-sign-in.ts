import { Keyboard } from 'react-native';

import { useNavigation } from '#/components/navigation';
import { useSession } from '#/shell/session';

/** Tells whether a member is here. A visitor is asked to sign in, after which nothing follows by itself. */
export function useRequireSignIn(): () => boolean {
  const navigation = useNavigation();
  const user = useSession();
  return () => {
    if (user === null) {
      // A field that got its focus back after the sign-in would ask again.
      Keyboard.dismiss();
      navigation.navigate('ModalAuthPopup');
    }
    return Boolean(user);
  };
}
