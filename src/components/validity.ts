import { useRef, useState } from 'react';

import type { FieldHandle } from './fields';

export type FieldRule = {
  /** Runs on blur and submit. Without it, only the platform can refuse the field. */
  test?: () => boolean;
  /** Replaces `test` on blur. */
  testOnLeave?: () => boolean;
};

/** `check` focuses the first invalid field, in the order of `rules`. */
export function useValidity<Field extends string>(
  rules: Record<Field, FieldRule>,
  start: Partial<Record<Field, boolean>> = {},
) {
  const fields = Object.keys(rules) as Field[];
  const [marks, setMarks] = useState(start);
  const handles = useRef<Partial<Record<Field, FieldHandle | null>>>({});

  const mark = (field: Field, isValid: boolean) => setMarks((before) => ({ ...before, [field]: isValid }));
  return {
    isValid: fields.every((field) => marks[field] !== false),
    mark,
    refuse(field: Field) {
      mark(field, false);
      handles.current[field]?.focus();
    },
    check(): boolean {
      const results = fields.map((field) => [field, rules[field].test?.() ?? true] as const);
      setMarks(Object.fromEntries(results) as Record<Field, boolean>);
      const failed = results.find(([, isValid]) => !isValid);
      if (failed) handles.current[failed[0]]?.focus();
      return !failed;
    },
    getFieldProps(field: Field, onChange: (text: string) => void) {
      const { test, testOnLeave = test } = rules[field];
      return {
        ref: (handle: FieldHandle | null) => {
          handles.current[field] = handle;
        },
        isValid: marks[field] !== false,
        onChange(text: string) {
          mark(field, true);
          onChange(text);
        },
        onBlur() {
          if (testOnLeave) mark(field, testOnLeave());
        },
      };
    },
  };
}
