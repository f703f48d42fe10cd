import { useState } from 'react';

import { ListItemInput } from '#/components/fields';
import { getModalDoneButton, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, withSafeAreaProviders } from '#/components/layout';
import { useValidity } from '#/components/validity';
import { alertError } from '#/device/alerts';
import { getExceptionCode } from '#/rules/exceptions';
import { isEmailEmptyOrValid, isEmailFilledAndValid } from '#/rules/validators';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccountUserEmail, useNetworkFetchers } from '#/shell/queries';

import { useChangeAccount } from './account-changes';
import { ConfirmationCodeField, useConfirmationCode } from './confirmation-code';
import { FormModal } from './form-modal';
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
  const [isSending, setIsSending] = useState(false);
  const validity = useValidity({
    VALIDATION_FIELD_EMAIL: {
      test: () => isEmailFilledAndValid(email),
      testOnLeave: () => isEmailEmptyOrValid(email),
    },
  });

  const requestCode = async () => {
    if (!validity.check()) return;
    // Another spelling of the same address is a change.
    if (email === currentEmail) return close();
    setIsSending(true);
    try {
      await fetchNetworkPost('/auth/v1.0/email/code', { email });
      onCodeSent();
    } catch (error) {
      console.warn('The new address was refused:', error);
      if (getExceptionCode(error) === 'EXCEPTION_EMAIL_IS_DISPOSABLE') {
        alertError({
          title: intl.formatMessage({ id: 'KN7zKn', defaultMessage: 'Error' }),
          text: intl.formatMessage({
            id: 'jxygII',
            defaultMessage: 'Please use a valid permanent email address. Temporary emails are not permitted.',
          }),
        });
      }
      setIsSending(false);
      validity.refuse('VALIDATION_FIELD_EMAIL');
    }
  };

  const label = intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' });
  return (
    <FormModal
      titleText={label}
      rightButtons={[
        getModalDoneButton({
          intl,
          isDisabled: isSending || !validity.isValid,
          onPress: () => void requestCode(),
        }),
      ]}
    >
      <SectionGroup>
        <ListItemInput
          {...validity.getFieldProps('VALIDATION_FIELD_EMAIL', onChange)}
          type="email"
          autoCapitalize="none"
          autoCorrect={false}
          returnKeyType="done"
          label={label}
          placeholder={label}
          value={email}
          isDisabled={isSending}
          iconLeftNameAndroid="email"
          textErrorAndroid={intl.formatMessage({
            id: 'suite-page-account-email-edit-email-invalid',
            defaultMessage: 'The email is incorrect or connected to another account.',
          })}
        />
      </SectionGroup>
    </FormModal>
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
    <FormModal titleText={intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' })}>
      <SectionGroup>
        <ConfirmationCodeField field={fieldProps} />
      </SectionGroup>
    </FormModal>
  );
}
