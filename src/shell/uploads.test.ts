import { expect, test, vi } from 'vitest';

import { formatDocument, useUpload as createUpload, type PickedFile } from './uploads';

const fetchNetworkPost = vi.fn<(path: string, body: unknown) => Promise<unknown>>();
vi.mock('#/device/build', () => ({ build: {} }));
vi.mock('#/device/crash-reports', () => ({ reportMessage: vi.fn() }));
vi.mock('#/device/documents', () => ({ copyDocument: async (uri: string) => uri }));
vi.mock('./fetchers', () => ({ useQuietFetchers: () => ({ fetchNetworkPost }) }));

const forms: [address: string, fields: string[]][] = [];
vi.stubGlobal(
  'XMLHttpRequest',
  class {
    status = 204;
    onload = () => {};
    address = '';
    open(_: string, address: string) {
      this.address = address;
    }
    send(form: FormData) {
      forms.push([this.address, [...form.keys()]]);
      this.onload();
    }
  },
);

const photo: PickedFile = {
  file: { name: 'a.png', size: 9, type: 'image/png', uri: 'file:///a.png' },
  height: 2,
  path: 'file:///a.png',
  width: 3,
};
const report = formatDocument({ name: 'b', uri: 'content://b', mimeType: '' });
const plain = { key: 'k', uploadUrl: 'https://storage', uploadUrlFields: { policy: 'p' } };
const beside = {
  attachment: { key: 'k' },
  upload: { url: 'https://storage', fields: { policy: 'p' } },
};

test.each([
  ['image', photo, { height: 2, type: 'image/png', width: 3 }, { image: plain }],
  [
    'attachment',
    photo,
    { height: 2, name: 'a.png', size: 9, type: 'image/png', width: 3 },
    { attachment: plain },
  ],
  ['attachment', report, { name: 'b', type: 'application/octet-stream' }, beside],
] as const)('an %s is uploaded to the address in the response', async (record, file, described, answer) => {
  fetchNetworkPost.mockResolvedValue(answer);
  expect(await createUpload({ path: '/upload_url', record })(file)).toBe('k');
  expect(JSON.parse(JSON.stringify(fetchNetworkPost.mock.lastCall))).toEqual([
    '/upload_url',
    { [record]: described },
  ]);
  expect(forms.at(-1)).toEqual(['https://storage', ['policy', 'file']]);
});

test('without an upload address, no file is sent', async () => {
  fetchNetworkPost.mockResolvedValue({});
  const sent = forms.length;
  await expect(createUpload({ path: '/upload_url', record: 'image' })(photo)).rejects.toThrow();
  expect(forms).toHaveLength(sent);
});
