import { useValidity } from '#/components/validity';
import { isEmailEmptyOrValid, isEmailFilledAndValid } from '#/rules/validators';

import { useFieldSending } from './field-sending';

/** An email field whose address the platform must accept. */
export function useEmail({
  email,
  onChange,
  send,
  isMistyped = () => false,
  hasTextForAll,
}: {
  email: string;
  onChange: (email: string) => void;
  send: () => Promise<void>;
  /** Marks likely typos on blur. They can be sent anyway. */
  isMistyped?: (email: string) => boolean;
  /** The error text also fits connection errors. */
  hasTextForAll?: boolean;
}) {
  const validity = useValidity({
    VALIDATION_FIELD_EMAIL: {
      test: () => isEmailFilledAndValid(email),
      testOnLeave: () => isEmailEmptyOrValid(email) && !isMistyped(email),
    },
  });

  const { isSending, refusal, ...sending } = useFieldSending(
    'The address was not accepted:',
    () => validity.refuse('VALIDATION_FIELD_EMAIL'),
    { hasTextForAll },
  );
  return {
    isSending,
    isValid: validity.isValid,
    refusal,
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
