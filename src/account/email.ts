import { useValidity } from '#/components/validity';
import { isEmailEmptyOrValid, isEmailFilledAndValid } from '#/rules/validators';

import { useFieldSending } from './field-sending';

export function useEmail({
  email,
  onChange,
  send,
  isMistyped = () => false,
  marksAnyFailure,
}: {
  email: string;
  onChange: (email: string) => void;
  send: () => Promise<void>;
  /** Tested when the field is left, but not on submit. */
  isMistyped?: (email: string) => boolean;
  marksAnyFailure?: boolean;
}) {
  const validity = useValidity({
    VALIDATION_FIELD_EMAIL: {
      test: () => isEmailFilledAndValid(email),
      testOnLeave: () => isEmailEmptyOrValid(email) && !isMistyped(email),
    },
  });

  const { fieldError, isSending, ...sending } = useFieldSending(
    'The address was not accepted:',
    () => validity.refuse('VALIDATION_FIELD_EMAIL'),
    { marksAnyFailure },
  );
  return {
    isSending,
    isValid: validity.isValid,
    fieldError,
    submit() {
      if (validity.check()) void sending.send(send);
    },
    fieldProps: {
      ...validity.getFieldProps('VALIDATION_FIELD_EMAIL', onChange),
      returnKeyType: 'done' as const,
      value: email,
    },
  };
}
