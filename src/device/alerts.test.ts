import { Alert, type AppStateStatus } from 'react-native';
import { expect, test, vi } from 'vitest';

import { alertConfirmation } from './alerts';

const listeners = vi.hoisted(() => new Set<(state: AppStateStatus) => void>());
vi.mock('react-native', () => ({
  Alert: { alert: vi.fn() },
  AppState: {
    currentState: 'background',
    addEventListener(_: string, listener: (state: AppStateStatus) => void) {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
  },
}));

test('a question from the background opens on return, and counts as "no" if the next dialog closes it', () => {
  const onButtonNoPress = vi.fn();
  alertConfirmation({ title: '', text: '', buttonNoLabel: 'No', buttonYesLabel: 'Yes', onButtonNoPress });
  expect(Alert.alert).not.toHaveBeenCalled();
  for (const state of ['active', 'background', 'active'] as const) {
    for (const listener of listeners) listener(state);
  }
  expect(Alert.alert).toHaveBeenCalledTimes(1);
  const [, , , options] = vi.mocked(Alert.alert).mock.lastCall!;
  options?.onDismiss?.();
  expect(onButtonNoPress).toHaveBeenCalled();
});
