import { useRef, useState, type ComponentProps } from 'react';

import { ListItemInput } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { useValidity } from '#/components/validity';
import { isEmailEmptyOrValid, isEmailFilledAndValid } from '#/rules/validators';

/** An address that the platform must accept before the member goes on. */
export function useEmail({
  email,
  onChange,
  send,
  isMistyped = () => false,
}: {
  email: string;
  onChange: (email: string) => void;
  send: () => Promise<void>;
  /** Marks more addresses when the member leaves the field; they can be sent all the same. */
  isMistyped?: (email: string) => boolean;
}) {
  const [isSending, setIsSending] = useState(false);
  // The state would still say "idle" to a second press in the same moment.
  const isLocked = useRef(false);
  const [error, setError] = useState<unknown>();
  const validity = useValidity({
    VALIDATION_FIELD_EMAIL: {
      test: () => isEmailFilledAndValid(email),
      testOnLeave: () => isEmailEmptyOrValid(email) && !isMistyped(email),
    },
  });

  const submit = async () => {
    if (isLocked.current || !validity.check()) return;
    isLocked.current = true;
    setIsSending(true);
    try {
      await send();
    } catch (failure) {
      console.warn('The address was refused:', failure);
      setError(failure);
      setIsSending(false);
      isLocked.current = false;
      validity.refuse('VALIDATION_FIELD_EMAIL');
    }
  };
  return {
    isSending,
    isValid: validity.isValid,
    /** Why the last address was refused. */
    error,
    submit,
    fieldProps: {
      ...validity.getFieldProps('VALIDATION_FIELD_EMAIL', onChange),
      isDisabled: isSending,
      value: email,
    },
  };
}

export function EmailField({
  field,
  ...props
}: Pick<
  ComponentProps<typeof ListItemInput>,
  'autoComplete' | 'autoFocus' | 'iconLeftNameAndroid' | 'textErrorAndroid' | 'textHelperAndroid'
> & { field: ReturnType<typeof useEmail>['fieldProps'] }) {
  const label = useIntl().formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' });
  return (
    <ListItemInput
      {...field}
      {...props}
      type="email"
      autoCapitalize="none"
      autoCorrect={false}
      returnKeyType="done"
      label={label}
      placeholder={label}
    />
  );
}
