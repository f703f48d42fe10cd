import { useState } from 'react';

type Action = () => void;

/**
 * The action to run after this modal, kept from the first opening: a second one replaces the parameters. A
 * link can set these, so only a function counts.
 */
export function useKeptAction(parameter: unknown): Action | undefined {
  const [kept, setKept] = useState<{ action: Action }>();
  if (kept || typeof parameter !== 'function') return kept?.action;
  const action = parameter as Action;
  setKept({ action });
  return action;
}
