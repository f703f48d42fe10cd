import { useState } from 'react';

import { ButtonRoundUniversal } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { trackMixpanelEvent } from '#/device/analytics';
import type { Message } from '#/rules/intl';
import { downloadAndOpenFile } from '#/shell/downloads';

export function ButtonPDF({
  eventName = 'Invoice PDF Opened',
  filename,
  label = { id: 'S8UD8j', defaultMessage: 'View receipt PDF' },
  receiptPdfUrl,
}: {
  eventName?: string;
  filename: string;
  label?: Message;
  receiptPdfUrl: string;
}) {
  const intl = useIntl();
  const [isLoading, setIsLoading] = useState(false);
  const open = () => {
    void downloadAndOpenFile({
      filename,
      intl,
      options: { headers: { Accept: 'application/pdf' } },
      setIsLoading,
      url: receiptPdfUrl,
    });
    trackMixpanelEvent(eventName);
  };
  return (
    <ButtonRoundUniversal
      typeAndroid="filled-tonal"
      label={intl.formatMessage(label)}
      isDisabled={isLoading}
      isLoading={isLoading}
      onPress={open}
    />
  );
}
