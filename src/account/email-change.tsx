import { useState } from 'react';

import { EmailField } from '#/components/email-field';
import { getModalDoneButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ModalBodyFields } from '#/components/modal-bodies';
import { alertError } from '#/device/alerts';
import { getExceptionCode } from '#/rules/exceptions';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccountUserEmail } from '#/shell/queries';

import { ConfirmationCodeField, useConfirmationCode } from './confirmation-code';
import { useEmail } from './email';
import { useAccountChanges } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalAccountEmailEdit: undefined;
  }
}

export const ModalAccountEmailEdit = withMiddlewareLoginRequired(AccountEmailEdit);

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
  const { requestEmailCode } = useAccountChanges();

  const requestCode = async () => {
    if (email === currentEmail) return void close();
    try {
      await requestEmailCode(email);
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
      // `useEmail` marks the field.
      throw error;
    }
  };
  const { fieldProps, isSending, isValid, submit } = useEmail({ email, onChange, send: requestCode });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' })}
        rightButtons={[
          getModalDoneButton({
            intl,
            isDisabled: !isValid,
            isLoading: isSending,
            onPress: submit,
          }),
        ]}
      />
      <ModalBodyFields>
        <SectionGroup>
          <EmailField
            {...fieldProps}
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
  const { changeEmail } = useAccountChanges();
  const [code, setCode] = useState('');

  const { fieldProps } = useConfirmationCode({
    code,
    onChange: setCode,
    async verify(typedCode) {
      await changeEmail(email, typedCode);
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
