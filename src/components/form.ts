import { useState } from 'react';

import { useTask, type RefusalTexts } from './task';
import { useValidity, type FieldRule } from './validity';

/**
 * A form: what was typed, which fields are wrong, and the press that sends it, once all are right. When that fails an
 * alert says why, and everything stays.
 */
export function useForm<Values extends object, Field extends string>({
  start,
  getRules = () => ({}) as Record<Field, FieldRule>,
  failureText,
  marks,
  refusals,
  send,
}: {
  /** The values with which it opens. */
  start: Values;
  /** In the order of the fields: the first wrong one gets the focus. */
  getRules?: (values: Values) => Record<Field, FieldRule>;
  /** Stands before the error in the log. */
  failureText: string;
  /** Fields that are right or wrong from the start. */
  marks?: Partial<Record<Field, boolean>>;
  refusals?: RefusalTexts;
  /** Also gets apart what was touched: of a record all else stays as it is by then. */
  send: (values: Values, changes: Partial<Values>) => Promise<unknown>;
}) {
  // What was not touched stays as the record has it by now.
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
      if (validity.check()) void run(() => send(values, changes));
    },
  };
}
