import { useState } from 'react';

import { useTask, type RefusalTexts } from './task';
import { useValidity, type FieldRule } from './validity';

export function useForm<Values extends object, Field extends string>({
  start,
  getRules = () => ({}) as Record<Field, FieldRule>,
  failureText,
  marks,
  refusals,
  send,
}: {
  start: Values;
  /** In field order: the first invalid one gets the focus. */
  getRules?: (values: Values) => Record<Field, FieldRule>;
  /** For the log. */
  failureText: string;
  /** `false` for fields whose initial value is invalid. */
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
