import type { ReactNode } from 'react';

import { PhotoPlaceholder } from '#/components/avatars';
import { FieldLock } from '#/components/field-lock';
import { MaterialIconPrimary } from '#/components/icons';
import { ProgressiveImage } from '#/components/images';
import { Message, useIntl } from '#/components/intl';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { SectionNoData } from '#/components/page-bodies';
import { ProfileNames } from '#/components/profile-names';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { useTask } from '#/components/task';
import { openURLEmbedded } from '#/device/open-address';
import { useNetwork, useNetworkDomain, useNetworkTitle } from '#/shell/queries';

import { ProfileAbout, ProfilePhoneNumber, ProfilePhoto, useProfileForm } from './profile-form';
import { useAccountChanges } from './queries';

type StepProps = { onNext: () => void };

export function PageBodyStep1Welcome({ onNext }: StepProps) {
  const intl = useIntl();
  const networkTitle = useNetworkTitle();
  return (
    <InformationPage
      image={<NetworkIcon />}
      title={intl.formatMessage(
        { id: 'FRs6I/', defaultMessage: 'Welcome to {networkTitle}' },
        { networkTitle },
      )}
      text={[
        intl.formatMessage({
          id: '5f4yB4',
          defaultMessage:
            'This app allows you to discover and get our products and services, participate in the community, and much more.',
        }),
        intl.formatMessage({
          id: 'ystuh0',
          defaultMessage: "We'll walk you through a few simple steps to get started.",
        }),
      ].join('\n\n')}
      button={{ label: intl.formatMessage({ id: 'acrOoz', defaultMessage: 'Continue' }), onPress: onNext }}
    />
  );
}

export function PageBodyStep2Privacy({ onNext }: StepProps) {
  const intl = useIntl();
  return (
    <ConsentPage
      consent="privacy"
      icon="policy"
      title={intl.formatMessage({ id: 'kR3tWS', defaultMessage: 'Data & privacy' })}
      onNext={onNext}
    >
      <Message
        id="7orIRo"
        defaultMessage="We use your information to enable features, personalize your experience, fulfill orders and services you request, and for other purposes outlined in the {privacyPolicyLocative}."
        values={{
          privacyPolicyLocative: (
            <NetworkPageLink path="/privacy">
              {intl.formatMessage({ id: 'privacy-policy-locative', defaultMessage: 'privacy policy' })}
            </NetworkPageLink>
          ),
        }}
      />
      {'\n\n'}
      {intl.formatMessage({
        id: '1Mq3fF',
        defaultMessage: 'You may receive email notifications from us and can opt out at any time.',
      })}{' '}
      {intl.formatMessage({
        id: 'x6wRQV',
        defaultMessage:
          "You may adjust who can see your information on your account's privacy and security page.",
      })}
      {'\n\n'}
      <Message
        id="sGz5uk"
        defaultMessage="By tapping Continue you confirm that you have carefully read and agree to the {privacyPolicyInstrumental}."
        values={{
          privacyPolicyInstrumental: (
            <NetworkPageLink path="/privacy">
              {intl.formatMessage({ id: 'privacy-policy-instrumental', defaultMessage: 'privacy policy' })}
            </NetworkPageLink>
          ),
        }}
      />
    </ConsentPage>
  );
}

export function PageBodyStep3Profile({ onNext }: StepProps) {
  const intl = useIntl();
  const form = useProfileForm({ onSaved: onNext });
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'acrOoz', defaultMessage: 'Continue' })}
      isDisabled={!form.validity.isValid}
      isLoading={form.isSaving}
      onPress={form.save}
    >
      <ProfilePhoto form={form} />
      {/* Shields these from the form's lock: a save awaiting the photo includes edits made meanwhile. */}
      <FieldLock>
        <ProfileNames form={form} />
        <ProfilePhoneNumber form={form} />
        <ProfileAbout form={form} />
      </FieldLock>
    </ModalBodyWithButton>
  );
}

export function PageBodyStep4Terms({ onNext }: StepProps) {
  const intl = useIntl();
  return (
    <ConsentPage
      consent="terms"
      icon="article"
      title={intl.formatMessage({ id: 'EBDrtq', defaultMessage: 'Terms of use' })}
      onNext={onNext}
    >
      <Message
        id="RyA/uJ"
        defaultMessage="Our {terms} govern your access to and use of our services, including our website, apps, email notifications, and other stuff."
        values={{
          terms: (
            <NetworkPageLink path="/terms">
              {intl.formatMessage({ id: 'bhx5xa', defaultMessage: 'terms of use' })}
            </NetworkPageLink>
          ),
        }}
      />
      {'\n\n'}
      <Message
        id="8DBWNz"
        defaultMessage="By tapping Continue you confirm that you have carefully read and agree to the {termsInstrumental}."
        values={{
          termsInstrumental: (
            <NetworkPageLink path="/terms">
              {intl.formatMessage({ id: 'terms-of-use-instrumental', defaultMessage: 'terms of use' })}
            </NetworkPageLink>
          ),
        }}
      />
    </ConsentPage>
  );
}

export function PageBodyStep5Done({ onNext }: StepProps) {
  const intl = useIntl();
  return (
    <InformationPage
      image={<MaterialIconPrimary name="check-circle" size={60} />}
      title={intl.formatMessage({ id: 'XWNH10', defaultMessage: "You're all set" })}
      text={intl.formatMessage({
        id: '4ZGXRs',
        defaultMessage:
          'Look around the app and let us know if you have any questions. You can find our contacts and guides on the Information page.',
      })}
      button={{ label: intl.formatMessage({ id: 'JXdbo8', defaultMessage: 'Done' }), onPress: onNext }}
    />
  );
}

function ConsentPage({
  consent,
  icon,
  title,
  children,
  onNext,
}: StepProps & { consent: 'privacy' | 'terms'; icon: string; title: string; children: ReactNode }) {
  const intl = useIntl();
  const { giveConsent } = useAccountChanges();
  const { isRunning, run } = useTask('The consent was not stored:');

  const agree = () =>
    run(async () => {
      await giveConsent(consent);
      onNext();
    });
  return (
    <InformationPage
      image={<MaterialIconPrimary name={icon} size={60} />}
      title={title}
      text={children}
      button={{
        label: intl.formatMessage({ id: 'acrOoz', defaultMessage: 'Continue' }),
        isLoading: isRunning,
        onPress: () => void agree(),
      }}
    />
  );
}

function InformationPage({
  image,
  title,
  text,
  button,
}: {
  image: ReactNode;
  title: string;
  text: ReactNode;
  button: { label: string; isLoading?: boolean; onPress: () => void };
}) {
  return (
    <ModalBodyWithButton {...button} isCentred>
      <SectionNoData image={image} largeTitle={title} text={text} />
    </ModalBodyWithButton>
  );
}

function NetworkIcon() {
  const { logoUrl, title } = useNetwork();
  const style = { borderRadius: 16, marginBottom: 16 };
  return logoUrl ? (
    <ProgressiveImage alt={title} url={logoUrl} styleAspectRatio={1} styleWidth={80} style={style} />
  ) : (
    <PhotoPlaceholder label={title} size={80} style={style} />
  );
}

function NetworkPageLink({ path, children }: { path: string; children: string }) {
  const domain = useNetworkDomain();
  return (
    <ActionLinkPrimary href={`${domain}${path}`} hrefOpenMobile={openURLEmbedded}>
      {children}
    </ActionLinkPrimary>
  );
}
