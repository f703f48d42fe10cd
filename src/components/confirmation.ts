import { alertConfirmation } from '#/device/alerts';
import type { AppIntl } from '#/rules/intl';

/** Asks before something that can't be taken back: "Cancel" does nothing, "OK" goes on. */
export function askToConfirm({
  intl,
  title,
  text,
  onConfirm,
}: {
  intl: AppIntl;
  title: string;
  text: string;
  onConfirm: () => void;
}) {
  alertConfirmation({
    title,
    text,
    buttonNoLabel: intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' }),
    buttonYesLabel: intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' }),
    onButtonYesPress: onConfirm,
  });
}
