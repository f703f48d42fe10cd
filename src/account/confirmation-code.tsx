import type { ReactNode } from 'react';

import { FieldLock } from '#/components/field-lock';
import { ListItemInput } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { useValidity } from '#/components/validity';

import { useFieldSending } from './field-sending';

const CODE_LENGTH = 6;

export function useConfirmationCode({
  code,
  onChange,
  verify,
}: {
  code: string;
  onChange: (code: string) => void;
  verify: (code: string) => Promise<void>;
}) {
  const validity = useValidity({ VALIDATION_FIELD_CODE: {} });
  const {
    fieldError,
    isSending: isVerifying,
    send,
  } = useFieldSending('The code was not accepted:', () => validity.refuse('VALIDATION_FIELD_CODE'));

  return {
    isVerifying,
    fieldError,
    fieldProps: {
      ...validity.getFieldProps('VALIDATION_FIELD_CODE', (text) => {
        const newCode = text.slice(0, CODE_LENGTH);
        onChange(newCode);
        if (newCode.length === CODE_LENGTH) void send(() => verify(newCode));
      }),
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
    // The request for the code still locks the modal at first, and phones don't focus a locked field.
    <FieldLock>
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
    </FieldLock>
  );
}
