import { useEffect } from 'react';

import { SenderGone } from '#/rules/exceptions';

import { useIsShown } from './is-shown';
import { getParamsId, useRoute } from './navigation';

const unsent = new Map<string, unknown>();

/** Another member must not find them. */
export const forgetUnsent = () => unsent.clear();

/**
 * What was typed in a form that was left while it was sent: unless it has arrived, the same form opens with it, once.
 * `name` tells apart the forms that open for the same thing.
 */
export function useUnsent<Values>(name: string) {
  const isShown = useIsShown();
  const key = `${name} ${getParamsId(useRoute<object>().params)}`;
  useEffect(() => void unsent.delete(key), [key]);
  return {
    earlier: unsent.get(key) as Values | undefined,
    async send<Result>(values: Values, request: () => Promise<Result>): Promise<Result> {
      unsent.set(key, values);
      try {
        const result = await request();
        unsent.delete(key);
        return result;
      } catch (error) {
        // The form itself still has them.
        if (isShown.current || error instanceof SenderGone) unsent.delete(key);
        else unsent.set(key, values);
        throw error;
      }
    },
  };
}
