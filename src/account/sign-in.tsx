import { useEffect, useEffectEvent, useState } from 'react';

import { HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useNavigation, useRoute, type ModalParams } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { logGALoginEvent } from '#/device/analytics';
import { appInfo } from '#/device/app-info';
import type { AppIntl } from '#/rules/intl';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccount } from '#/shell/queries';
import { useSession } from '#/shell/session';
import { getWelcomeScreenStep } from '#/shell/welcome';

import { useSessionChanges, type Credentials } from './queries';
import { AuthStepCode, AuthStepEmail } from './sign-in-steps';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalAuthPopup: { callbackOnAuthSuccess?: () => void; email?: string; token?: string } | undefined;
  }
}

export function ModalAuthPopup() {
  useTrackMixpanelPageViewedEvent({ page: 'Log In' });
  return (
    <>
      <HeaderForClosableModals />
      <PageBody />
    </>
  );
}

function PageBody() {
  const { params } = useRoute<ModalParams['ModalAuthPopup']>();
  const signIn = useSignIn({ onSuccess: params.callbackOnAuthSuccess });
  const [typedEmail, setEmail] = useState<string>();
  const email = typedEmail ?? params.email ?? '';
  const [code, setCode] = useState('');
  const [isCodeSent, setIsCodeSent] = useState(false);
  const [refusedLink, setRefusedLink] = useState<object>();

  const askForEmail = () => {
    setIsCodeSent(false);
    setCode('');
  };
  const signInWithLink = useEffectEvent(() => signIn({ email: params.email, token: params.token }));
  // `params` is a new object for each tapped link, so the same link can be tried again.
  useEffect(() => {
    if (!params.token) return;
    signInWithLink().catch((error: unknown) => {
      console.warn('The link signed nobody in:', error);
      setRefusedLink(params);
    });
  }, [params]);

  if (params.token && params !== refusedLink) return <PageBodyLoading />;
  if (!isCodeSent) {
    return <AuthStepEmail email={email} onChange={setEmail} onCodeSent={() => setIsCodeSent(true)} />;
  }
  return (
    <AuthStepCode
      code={code}
      email={email}
      onChange={setCode}
      onEmailWrong={askForEmail}
      onSubmit={(typedCode) => signIn({ code: typedCode, email })}
    />
  );
}

function useSignIn({ onSuccess }: { onSuccess?: () => void }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const close = useCloseModal();
  const { mutate: readAccount } = useAccount();
  const { signIn } = useSessionChanges();
  const user = useSession();

  const triggerAccountGet = async () => {
    try {
      const account = await readAccount();
      if (!account) throw new Error('There is no account after the sign-in.');
      const step = getWelcomeScreenStep(account);
      if (step) {
        navigation.navigate('ModalApplicationWelcome', { pageCloseCallback: onSuccess, step });
      } else if (onSuccess) requestAnimationFrame(onSuccess);
    } catch (error) {
      console.warn('Nothing follows the sign-in:', error);
    }
  };

  // A sign-in can succeed although its request failed, if only the response was lost.
  const closeForMember = useEffectEvent(() => {
    if (close()) void triggerAccountGet();
  });
  useEffect(() => {
    if (user) closeForMember();
  }, [user]);

  return async (credentials: Credentials) => {
    await signIn(getCodeValidateLoginBody({ ...credentials, intl }));
    if (credentials.code) void logGALoginEvent({ method: 'email' });
    void triggerAccountGet();
    close();
  };
}

function getCodeValidateLoginBody({ code, email, intl, token }: Credentials & { intl: AppIntl }) {
  const { deviceModel: device, platform, platformVersion, version } = appInfo;
  return { code, device, email, locale: intl.locale, platform, platformVersion, token, version };
}
