import { alertError } from '#/device/alerts';
import { openDocument } from '#/device/documents';
import { decodeDocument, getFileName, isPdf } from '#/rules/documents';
import { getErrorMessage } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';

import { ErrorWithFields, fetchFile, type RequestOptions } from './requests';

export async function downloadAndOpenFile({
  filename,
  intl,
  options,
  setIsLoading,
  url,
}: {
  filename: string;
  intl: AppIntl;
  options?: RequestOptions;
  setIsLoading: (isLoading: boolean) => void;
  url: string;
}) {
  setIsLoading(true);
  try {
    await openDocument({
      name: getFileName(filename),
      type: 'application/pdf',
      async load() {
        const content = decodeDocument(await fetchFile(url, options));
        // An expired address may respond with an HTML page.
        if (!isPdf(content)) throw new ErrorWithFields();
        return content;
      },
    });
    setIsLoading(false);
  } catch (error) {
    console.warn('The document was not opened:', error);
    setIsLoading(false);
    alertError({
      text:
        error instanceof ErrorWithFields
          ? getErrorMessage(error, intl)
          : intl.formatMessage({
              id: '0cVZih',
              defaultMessage: 'The file type is not supported by the system.',
            }),
    });
  }
}
