import { useState } from 'react';

import { ButtonRoundUniversal } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { trackMixpanelEvent } from '#/device/analytics';
import { downloadAndOpenFile } from '#/shell/downloads';

/** Opens the receipt of a payment. */
export function ButtonPDF({ filename, receiptPdfUrl }: { filename: string; receiptPdfUrl: string }) {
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
    trackMixpanelEvent('Invoice PDF Opened');
  };
  return (
    <ButtonRoundUniversal
      typeAndroid="filled-tonal"
      label={intl.formatMessage({ id: 'S8UD8j', defaultMessage: 'View receipt PDF' })}
      isDisabled={isLoading}
      isLoading={isLoading}
      onPress={open}
    />
  );
}
