import { useState } from 'react';

import { useTask, type RefusalTexts } from './task';
import { useValidity, type FieldRule } from './validity';

/** Only edited fields keep their value: the rest follows `start`, which may be refetched. */
export function useEdits<Values extends object>(start: Values) {
  const [edited, setEdited] = useState<Partial<Values>>({});
  const change = (more: Partial<Values>) => setEdited((before) => ({ ...before, ...more }));
  return { change, edited, values: { ...start, ...edited } };
}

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
  send: (values: Values, edited: Partial<Values>) => Promise<unknown>;
}) {
  const { change, edited, values } = useEdits(start);
  const validity = useValidity(getRules(values), marks);
  const { isRunning, run } = useTask(failureText, refusals);
  return {
    values,
    change,
    validity,
    isSending: isRunning,
    submit() {
      if (validity.check()) void run(() => send(values, edited));
    },
  };
}
