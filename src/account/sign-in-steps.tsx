import { useEffect, useState } from 'react';
import { View } from 'react-native';

import { ButtonFlat } from '#/components/buttons';
import { EmailField } from '#/components/email-field';
import { Message, useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodyFields, ModalBodyWithButton } from '#/components/modal-bodies';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { getExceptionCode } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';
import { useNetworkTitle } from '#/shell/queries';
import { getStatus } from '#/shell/requests';

import { ConfirmationCodeField, useConfirmationCode } from './confirmation-code';
import { useEmail } from './email';
import { useSessionChanges } from './queries';

export function AuthStepEmail({
  email,
  onChange,
  onCodeSent,
}: {
  email: string;
  onChange: (email: string) => void;
  onCodeSent: () => void;
}) {
  const intl = useIntl();
  const networkTitle = useNetworkTitle();
  const { requestCode } = useSessionChanges();
  const { fieldError, fieldProps, isSending, isValid, submit } = useEmail({
    email,
    onChange,
    isMistyped: isEmailEndingWithCon,
    marksAnyFailure: true,
    async send() {
      await requestCode(email);
      onCodeSent();
    },
  });
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'acrOoz', defaultMessage: 'Continue' })}
      isDisabled={!isValid}
      isLoading={isSending}
      onPress={submit}
    >
      <SectionGroup
        headerIsLarge
        isPaddingLeftAndroid={false}
        header={intl.formatMessage({
          id: 'utils-auth-email-section-label',
          defaultMessage: 'Enter your email',
        })}
      >
        <EmailField
          {...fieldProps}
          autoFocus
          autoComplete="email"
          textErrorAndroid={getEmailErrorText({ email, error: fieldError, intl })}
          textHelperAndroid={intl.formatMessage(
            {
              id: 'utils-auth-email-description',
              defaultMessage:
                '{networkTitle} will send you an email with a confirmation code. If you received an invitation, use that email address.',
            },
            { networkTitle },
          )}
        />
      </SectionGroup>
    </ModalBodyWithButton>
  );
}

export function AuthStepCode({
  code,
  email,
  onChange,
  onEmailWrong,
  onSubmit,
}: {
  code: string;
  email: string;
  onChange: (code: string) => void;
  onEmailWrong: () => void;
  onSubmit: (code: string) => Promise<void>;
}) {
  const intl = useIntl();
  const { fieldError, fieldProps, isVerifying } = useConfirmationCode({ code, onChange, verify: onSubmit });
  const resending = useResending(email);

  const wrongEmail = (
    <ActionLinkPrimary isDisabled={isVerifying} onPress={onEmailWrong}>
      {intl.formatMessage({ id: 'utils-auth-code-description-cta', defaultMessage: 'Wrong email?' })}
    </ActionLinkPrimary>
  );
  return (
    <ModalBodyFields>
      <SectionGroup
        headerIsLarge
        isPaddingLeftAndroid={false}
        header={intl.formatMessage({
          id: 'utils-auth-code-section-label',
          defaultMessage: 'Verify your email',
        })}
      >
        <ConfirmationCodeField
          field={fieldProps}
          textError={isTooManyAttempts(fieldError) ? getTooManyAttemptsText(intl) : undefined}
          textHelper={
            <Message
              id="utils-auth-code-description"
              defaultMessage="We've sent the code to {emailAddress}. {cta}"
              values={{ emailAddress: email, cta: wrongEmail }}
            />
          }
        />
      </SectionGroup>
      {resending.isOffered ? (
        <View style={{ alignItems: 'center' }}>
          <ButtonFlat
            label={intl.formatMessage({
              id: 'utils-auth-button-resend',
              defaultMessage: "Haven't received the code?",
            })}
            isDisabled={isVerifying || !resending.isPossible}
            onPress={() => void resending.resend()}
          />
        </View>
      ) : null}
    </ModalBodyFields>
  );
}

function useResending(email: string) {
  const { requestCode } = useSessionChanges();
  const [state, setState] = useState<'not-yet' | 'possible' | 'running' | 'sent'>('not-yet');
  useEffect(() => {
    if (state !== 'not-yet' && state !== 'sent') return;
    const timer = setTimeout(() => setState('possible'), 10_000);
    return () => clearTimeout(timer);
  }, [state]);
  return {
    isOffered: state !== 'not-yet',
    isPossible: state === 'possible',
    async resend() {
      setState('running');
      try {
        await requestCode(email);
        setState('sent');
      } catch (error) {
        console.warn('No further code was sent:', error);
        setState('possible');
      }
    },
  };
}

function getEmailErrorText({ email, error, intl }: { email: string; error: unknown; intl: AppIntl }): string {
  if (isEmailEndingWithCon(email)) {
    return intl.formatMessage(
      {
        id: 'utils-auth-email-invalid-typo-error',
        defaultMessage: 'The email seems incorrect. Did you mean {email}?',
      },
      { email: email.replace(/\.con$/, '.com') },
    );
  }
  if (isTooManyAttempts(error)) return getTooManyAttemptsText(intl);
  if (getExceptionCode(error) === 'EXCEPTION_EMAIL_IS_DISPOSABLE') {
    return intl.formatMessage({
      id: 'jxygII',
      defaultMessage: 'Please use a valid permanent email address. Temporary emails are not permitted.',
    });
  }
  if (getStatus(error) === 403) {
    return intl.formatMessage({
      id: 'XrALwD',
      defaultMessage:
        'Your account has been blocked due to a violation of our community guidelines. If you think this is a mistake, please contact us.',
    });
  }
  return intl.formatMessage({
    id: 'LEbvoa',
    defaultMessage:
      "The email couldn't be sent. Please check your internet connection, verify the address, and ensure the inbox can receive emails.",
  });
}

function isEmailEndingWithCon(email: string): boolean {
  return email.endsWith('.con');
}

function isTooManyAttempts(error: unknown): boolean {
  return getExceptionCode(error) === 'EXCEPTION_AUTH_TOO_MANY_FAILED_REQUESTS';
}

function getTooManyAttemptsText(intl: AppIntl): string {
  return intl.formatMessage({ id: 'l8JQZP', defaultMessage: 'Too many attempts. Please try again later.' });
}
