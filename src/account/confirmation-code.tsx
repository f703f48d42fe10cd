import { useState, type ReactNode } from 'react';

import { ListItemInput } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { useValidity } from '#/components/validity';

const CODE_LENGTH = 6;

/** The code from a mail. It goes out by itself as soon as its last character is typed. */
export function useConfirmationCode({
  code,
  onChange,
  verify,
}: {
  code: string;
  onChange: (code: string) => void;
  verify: (code: string) => Promise<void>;
}) {
  const [isVerifying, setIsVerifying] = useState(false);
  const [error, setError] = useState<unknown>();
  const validity = useValidity({ VALIDATION_FIELD_CODE: {} });

  const change = async (text: string) => {
    const newCode = text.slice(0, CODE_LENGTH);
    onChange(newCode);
    if (newCode.length < CODE_LENGTH) return;
    setIsVerifying(true);
    try {
      await verify(newCode);
      setIsVerifying(false);
    } catch (failure) {
      console.warn('The code was refused:', failure);
      setError(failure);
      setIsVerifying(false);
      validity.refuse('VALIDATION_FIELD_CODE');
    }
  };
  return {
    isVerifying,
    /** Why the last code was refused. */
    error,
    fieldProps: {
      ...validity.getFieldProps('VALIDATION_FIELD_CODE', (text) => void change(text)),
      isDisabled: isVerifying,
      isLoading: isVerifying,
      value: code,
    },
  };
}

export function ConfirmationCodeField({
  field,
  textError,
  textHelper,
}: {
  field: ReturnType<typeof useConfirmationCode>['fieldProps'];
  textError?: string;
  textHelper?: ReactNode;
}) {
  const intl = useIntl();
  const label = intl.formatMessage({ id: 'uld0J5', defaultMessage: 'Confirmation code' });
  return (
    <ListItemInput
      {...field}
      autoFocus
      autoComplete="one-time-code"
      keyboardType="numeric"
      returnKeyType="done"
      label={label}
      placeholder={label}
      textHelperAndroid={textHelper}
      textErrorAndroid={
        textError ??
        intl.formatMessage({
          id: 'utils-auth-code-invalid',
          defaultMessage: 'Type a valid code from the email message.',
        })
      }
    />
  );
}
