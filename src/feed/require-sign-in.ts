import { Keyboard } from 'react-native';

import { useNavigation } from '#/components/navigation';
import { useSession } from '#/shell/session';

/** Unlike `useMemberAction`, doesn't resume the press after the sign-in. */
export function useRequireSignIn(): () => boolean {
  const navigation = useNavigation();
  const user = useSession();
  return () => {
    if (user === null) {
      // A field left focused would ask again when the modal closes.
      Keyboard.dismiss();
      navigation.navigate('ModalAuthPopup');
    }
    return Boolean(user);
  };
}
