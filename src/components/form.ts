import { useState } from 'react';

import { useTask, type RefusalTexts } from './task';
import { useValidity, type FieldRule } from './validity';

/**
 * A form's state: values, invalid fields, and `submit`, which sends if all are valid. If sending fails, an
 * alert says why and the values stay.
 */
export function useForm<Values extends object, Field extends string>({
  start,
  getRules = () => ({}) as Record<Field, FieldRule>,
  failureText,
  marks,
  refusals,
  send,
}: {
  /** The initial values. */
  start: Values;
  /** In field order: the first invalid one gets the focus. */
  getRules?: (values: Values) => Record<Field, FieldRule>;
  /** Logged with the error. */
  failureText: string;
  /** Initial marks of valid and invalid fields. */
  marks?: Partial<Record<Field, boolean>>;
  refusals?: RefusalTexts;
  send: (values: Values) => Promise<unknown>;
}) {
  // Only edited fields: the rest follows `start`.
  const [changes, setChanges] = useState<Partial<Values>>({});
  const values: Values = { ...start, ...changes };
  const validity = useValidity(getRules(values), marks);
  const { isRunning, run } = useTask(failureText, refusals);
  return {
    values,
    change: (more: Partial<Values>) => setChanges((before) => ({ ...before, ...more })),
    validity,
    isSending: isRunning,
    submit() {
      if (validity.check()) void run(() => send(values));
    },
  };
}
