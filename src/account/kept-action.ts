import { useState } from 'react';

type Action = () => void;

/**
 * The action that waits for this modal's end. Opening an open modal again replaces its parameters, so the action of
 * the first opening is kept here. Parameters may come from a link: only a function is an action.
 */
export function useKeptAction(parameter: unknown): Action | undefined {
  const [kept, setKept] = useState<{ action: Action }>();
  if (kept || typeof parameter !== 'function') return kept?.action;
  const action = parameter as Action;
  setKept({ action });
  return action;
}
