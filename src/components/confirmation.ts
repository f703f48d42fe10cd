import { alertConfirmation, alertSuccess } from '#/device/alerts';
import type { AppIntl } from '#/rules/intl';

import { useCloseModal } from './headers';
import { useIntl } from './intl';
import { useTask } from './task';

export function askToConfirm({
  intl,
  title,
  text,
  onCancel,
  onConfirm,
}: {
  intl: AppIntl;
  title: string;
  text: string;
  onCancel?: () => void;
  onConfirm: () => void;
}) {
  alertConfirmation({
    title,
    text,
    buttonNoLabel: intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' }),
    buttonYesLabel: intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' }),
    onButtonNoPress: onCancel,
    onButtonYesPress: onConfirm,
  });
}

export function useCancellation({
  cancel,
  failureText,
  ...question
}: {
  title: string;
  text: string;
  failureText: string;
  cancel: () => Promise<string[]>;
}) {
  const intl = useIntl();
  const close = useCloseModal();
  const { isRunning, run } = useTask(failureText);
  return {
    isRunning,
    ask: () =>
      askToConfirm({
        ...question,
        intl,
        onConfirm: () =>
          void run(async () => {
            for (const text of await cancel()) alertSuccess({ text });
            close();
          }),
      }),
  };
}
