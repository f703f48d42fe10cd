import { reportMessage } from '#/device/crash-reports';
import type { PickedMedia } from '#/device/pickers';
import { formatByteSize } from '#/rules/byte-size';

import { getErrorWithFields } from './requests';

/** Compression of every picture taken from the library or the camera. */
export const IMAGE_QUALITY = 0.8;

/** Where and how a file may be put, as the platform hands it out. */
export type PresignedUpload = {
  uploadUrl: string;
  uploadUrlFields: Record<string, string>;
  key: string;
};

export type UploadFile = { name: string; size?: number; type: string; uri: string };

/** A picked picture or video with its file. Only browsers hand over its content too. */
export type PickedImage = { blob?: Blob; file: UploadFile; height: number; path: string; width: number };

export function formatAsses({
  file,
  fileName,
  fileSize,
  height,
  mimeType,
  uri,
  width,
}: PickedMedia): PickedImage {
  return {
    ...(file && { blob: file }),
    file: {
      name: fileName ?? uri.split('/').at(-1) ?? 'file',
      size: fileSize,
      type: mimeType ?? 'application/octet-stream',
      uri,
    },
    height,
    path: uri,
    width,
  };
}

/** Puts a file at the address that the platform has handed out for it. */
export async function fetchFileUpload(
  presigned: PresignedUpload,
  { blob, file }: { blob?: Blob; file: UploadFile },
) {
  const form = new FormData();
  for (const [name, value] of Object.entries(presigned.uploadUrlFields)) form.append(name, value);
  if (blob) form.append('file', new Blob([blob], { type: file.type }), presigned.key);
  // React Native sends the local file behind such a record.
  else form.append('file', file as unknown as Blob);

  const { status, answer } = await postForm(presigned.uploadUrl, form);
  if (status === 204) return;

  if (readElement(answer, 'Code') === 'EntityTooLarge') {
    const limit = readElement(answer, 'MaxSizeAllowed');
    throw getErrorWithFields({
      details: { exception: 'EXCEPTION_FILE_TOO_LARGE', maxSize: limit && formatByteSize(Number(limit)) },
    });
  }
  reportMessage('File upload failed', { uploadUrl: presigned.uploadUrl, key: presigned.key, answer });
  throw getErrorWithFields({ details: { exception: 'EXCEPTION_FILE_UPLOAD_ERROR' } });
}

/** The phone's `fetch` knows no local files in forms; this sends them straight from the disk. */
function postForm(address: string, form: FormData) {
  return new Promise<{ status: number; answer: string }>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('POST', address);
    request.onload = () => resolve({ status: request.status, answer: request.responseText });
    // Large files take minutes over a slow connection; one that hangs would take for ever.
    request.timeout = 5 * 60_000;
    request.onerror = request.ontimeout = () => reject(new TypeError('The file could not be sent.'));
    request.send(form);
  });
}

function readElement(xml: string, name: string): string | undefined {
  return xml.match(new RegExp(`<${name}>([^<]*)</${name}>`))?.[1];
}
