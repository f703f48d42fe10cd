import { useValidity } from '#/components/validity';
import { isEmailEmptyOrValid, isEmailFilledAndValid } from '#/rules/validators';

import { useFieldSending } from './field-sending';

/** An address that the platform must accept before the member goes on. */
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
  /** Marks more addresses when the member leaves the field; they can be sent all the same. */
  isMistyped?: (email: string) => boolean;
  /** The field's error text also names the connection. */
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
