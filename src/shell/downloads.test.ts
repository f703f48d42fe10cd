import { expect, test, vi } from 'vitest';

import { alertError } from '#/device/alerts';
import { openDocument } from '#/device/documents';
import { createAppIntl } from '#/rules/intl';

import { downloadAndOpenFile } from './downloads';

vi.mock('#/device/build', () => ({ build: {} }));
vi.mock('#/device/alerts', () => ({ alertError: vi.fn() }));
vi.mock('#/device/documents', () => ({ openDocument: vi.fn() }));

test('a document is opened, a page about an error is not', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const opened: string[] = [];
  vi.mocked(openDocument).mockImplementation(async ({ name, load }) => {
    opened.push(`${name} ${new TextDecoder().decode(await load())}`);
  });
  const steps: boolean[] = [];
  const open = () =>
    downloadAndOpenFile({
      filename: 'May 5/6-en.pdf',
      intl: createAppIntl({ locale: 'en', messages: {} }),
      setIsLoading: (isLoading) => steps.push(isLoading),
      url: 'https://files/1',
    });

  vi.stubGlobal('fetch', async () => new Response('%PDF-1.7'));
  await open();
  expect(alertError).not.toHaveBeenCalled();
  vi.stubGlobal('fetch', async () => new Response('<h1>Expired</h1>', { status: 403 }));
  await open();
  vi.stubGlobal('fetch', async () => new Response('{"message":"expired"}'));
  await open();
  const text = 'Something went wrong. Try again.';
  expect(vi.mocked(alertError).mock.calls).toEqual([[{ text }], [{ text }]]);
  expect(opened).toEqual(['May 5-6-en.pdf %PDF-1.7']);
  expect(steps).toEqual([true, false, true, false, true, false]);
});
