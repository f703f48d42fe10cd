import { useState } from 'react';

import { HeaderForModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useRoute, type ModalParams } from '#/components/navigation';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import {
  STEP_2_PRIVACY,
  STEP_3_PROFILE,
  STEP_4_TERMS,
  STEP_5_DONE,
  type WelcomeScreenStep,
} from '#/shell/welcome';

import {
  PageBodyStep1Welcome,
  PageBodyStep2Privacy,
  PageBodyStep3Profile,
  PageBodyStep4Terms,
  PageBodyStep5Done,
} from './welcome-steps';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalApplicationWelcome: { step: WelcomeScreenStep; pageCloseCallback?: () => void };
  }
}

export const ModalApplicationWelcome = withMiddlewareLoginRequired(ApplicationWelcome);

function ApplicationWelcome() {
  const intl = useIntl();
  const close = useCloseModal();
  const { params } = useRoute<ModalParams['ModalApplicationWelcome']>();
  const [step, setStep] = useState<WelcomeScreenStep>(params.step);
  useTrackMixpanelPageViewedEvent({ page: 'Welcome' });

  const finish = () => {
    if (params.pageCloseCallback) requestAnimationFrame(params.pageCloseCallback);
    close();
  };
  const getPage = () => {
    switch (step) {
      case STEP_2_PRIVACY:
        return <PageBodyStep2Privacy onNext={() => setStep(STEP_3_PROFILE)} />;
      case STEP_3_PROFILE:
        return <PageBodyStep3Profile onNext={() => setStep(STEP_4_TERMS)} />;
      case STEP_4_TERMS:
        return <PageBodyStep4Terms onNext={() => setStep(STEP_5_DONE)} />;
      case STEP_5_DONE:
        return <PageBodyStep5Done onNext={finish} />;
      default:
        return <PageBodyStep1Welcome onNext={() => setStep(STEP_2_PRIVACY)} />;
    }
  };
  return (
    <>
      <HeaderForModals
        titleText={
          step === STEP_3_PROFILE
            ? intl.formatMessage({ id: 'nYrKWp', defaultMessage: 'Edit profile' })
            : undefined
        }
      />
      {getPage()}
    </>
  );
}
