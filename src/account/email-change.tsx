import { useState } from 'react';

import { getModalDoneButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, withSafeAreaProviders } from '#/components/layout';
import { ModalBodyFields } from '#/components/modal-bodies';
import { alertError } from '#/device/alerts';
import { getExceptionCode } from '#/rules/exceptions';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccountUserEmail, useNetworkFetchers } from '#/shell/queries';

import { useChangeAccount } from './account-changes';
import { ConfirmationCodeField, useConfirmationCode } from './confirmation-code';
import { EmailField, useEmail } from './email-field';
import { withMiddlewareLoginRequired } from './login-required';

export const ModalAccountEmailEdit = withSafeAreaProviders(withMiddlewareLoginRequired(AccountEmailEdit));

function AccountEmailEdit() {
  const currentEmail = useAccountUserEmail();
  const [email, setEmail] = useState(currentEmail ?? '');
  const [isCodeSent, setIsCodeSent] = useState(false);
  useTrackMixpanelPageViewedEvent({ page: 'Account Email Edit' });
  return isCodeSent ? (
    <CodeStep email={email} />
  ) : (
    <EmailStep
      currentEmail={currentEmail}
      email={email}
      onChange={setEmail}
      onCodeSent={() => setIsCodeSent(true)}
    />
  );
}

function EmailStep({
  currentEmail,
  email,
  onChange,
  onCodeSent,
}: {
  currentEmail?: string;
  email: string;
  onChange: (email: string) => void;
  onCodeSent: () => void;
}) {
  const intl = useIntl();
  const close = useCloseModal();
  const { fetchNetworkPost } = useNetworkFetchers();

  const requestCode = async () => {
    // Another spelling of the same address is a change.
    if (email === currentEmail) return close();
    try {
      await fetchNetworkPost('/auth/v1.0/email/code', { email });
      onCodeSent();
    } catch (error) {
      if (getExceptionCode(error) === 'EXCEPTION_EMAIL_IS_DISPOSABLE') {
        alertError({
          title: intl.formatMessage({ id: 'KN7zKn', defaultMessage: 'Error' }),
          text: intl.formatMessage({
            id: 'jxygII',
            defaultMessage: 'Please use a valid permanent email address. Temporary emails are not permitted.',
          }),
        });
      }
      throw error;
    }
  };
  const { fieldProps, isSending, isValid, submit } = useEmail({ email, onChange, send: requestCode });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' })}
        rightButtons={[
          getModalDoneButton({ intl, isDisabled: isSending || !isValid, onPress: () => void submit() }),
        ]}
      />
      <ModalBodyFields>
        <SectionGroup>
          <EmailField
            field={fieldProps}
            iconLeftNameAndroid="email"
            textErrorAndroid={intl.formatMessage({
              id: 'suite-page-account-email-edit-email-invalid',
              defaultMessage: 'The email is incorrect or connected to another account.',
            })}
          />
        </SectionGroup>
      </ModalBodyFields>
    </>
  );
}

function CodeStep({ email }: { email: string }) {
  const intl = useIntl();
  const close = useCloseModal();
  const changeAccount = useChangeAccount();
  const { fetchNetworkPost } = useNetworkFetchers();
  const [code, setCode] = useState('');

  const { fieldProps } = useConfirmationCode({
    code,
    onChange: setCode,
    async verify(typedCode) {
      const request = fetchNetworkPost<{ email: string }>('/auth/v1.0/email/verify', {
        code: typedCode,
        email,
      });
      await changeAccount(request, (answer, { user }) => ({ user: { ...user, email: answer.email } }));
      close();
    },
  });
  return (
    <>
      <HeaderForClosableModals titleText={intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' })} />
      <ModalBodyFields>
        <SectionGroup>
          <ConfirmationCodeField field={fieldProps} />
        </SectionGroup>
      </ModalBodyFields>
    </>
  );
}
