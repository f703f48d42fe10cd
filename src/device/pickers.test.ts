import { expect, test, vi } from 'vitest';

import { pickMedia } from './pickers';

const makePicture = (place: string) => Buffer.from(`ffd8ffe10004${place}ffe0000301ffda`, 'hex');

const picture = vi.hoisted(() => ({ content: new Uint8Array(), offset: 0 }));
vi.mock('expo-document-picker', () => ({}));
vi.mock('expo-image-picker', () => ({
  launchCameraAsync: async () => ({ assets: [{ type: 'image', uri: 'file:///cache/1.jpeg' }] }),
}));
vi.mock('expo-file-system', () => ({
  File: class {
    open = () =>
      Object.assign(picture, {
        readBytesSync: (length: number) => picture.content.slice(picture.offset, (picture.offset += length)),
        writeBytesSync: (bytes: Uint8Array) => picture.content.set(bytes, picture.offset),
        close: () => {},
      });
  },
}));

test('a photo leaves the phone without the place where it was taken', async () => {
  picture.content = makePicture('330d');
  await pickMedia('camera', { mediaTypes: ['images'], quality: 0.8 });
  expect(picture.content).toEqual(makePicture('0000'));
});
