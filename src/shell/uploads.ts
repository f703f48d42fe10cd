import { reportMessage } from '#/device/crash-reports';
import { copyDocument } from '#/device/documents';
import type { PickedDocument, PickedMedia } from '#/device/pickers';
import { formatByteSize } from '#/rules/byte-size';

import { useQuietFetchers } from './fetchers';
import { getErrorWithFields } from './requests';

export const IMAGE_QUALITY = 0.8;

export type PresignedUpload = {
  uploadUrl: string;
  uploadUrlFields: Record<string, string>;
  key: string;
};

type UploadFile = { name: string; size?: number; type: string; uri: string };

/** Only browsers set `blob`. Only pictures and videos have `path`, `width` and `height`. */
export type PickedFile = { blob?: Blob; file: UploadFile; height?: number; path?: string; width?: number };
export type PickedImage = PickedFile & { height: number; path: string; width: number };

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
      type: mimeType || UNKNOWN_TYPE,
      uri,
    },
    height,
    path: uri,
    width,
  };
}

export function formatDocument({ file, mimeType, name, size, uri }: PickedDocument): PickedFile {
  return { ...(file && { blob: file }), file: { name, size, type: mimeType || UNKNOWN_TYPE, uri } };
}

const UNKNOWN_TYPE = 'application/octet-stream';

type UploadRecord = 'attachment' | 'image';

export function useUpload({ path, record }: { path: string; record: UploadRecord }) {
  const { fetchNetworkPost } = useQuietFetchers();
  return async ({ blob, file, height, width }: PickedFile): Promise<string> => {
    const { name, size, type } = file;
    const described = record === 'image' ? { height, type, width } : { height, name, size, type, width };
    // Before the request for the address to upload to, which expires.
    const uri = await copyDocument(file.uri);
    const slot = readSlot(await fetchNetworkPost<SlotAnswer>(path, { [record]: described }), record);
    await fetchFileUpload(slot, { blob, file: { ...file, uri } });
    return slot.key;
  };
}

type SlotAnswer = { [record in UploadRecord]?: Partial<PresignedUpload> } & {
  /** Support tickets have the address here. */
  upload?: { url: string; fields: Record<string, string> };
};

function readSlot({ upload, ...records }: SlotAnswer, record: UploadRecord): PresignedUpload {
  const { key, uploadUrl = upload?.url, uploadUrlFields = upload?.fields } = records[record] ?? {};
  if (!key || !uploadUrl) throw new Error('The platform named no place for the file.');
  return { key, uploadUrl, uploadUrlFields: uploadUrlFields ?? {} };
}

export async function fetchFileUpload(
  presigned: PresignedUpload,
  { blob, file }: { blob?: Blob; file: UploadFile },
) {
  const form = new FormData();
  for (const [name, value] of Object.entries(presigned.uploadUrlFields)) form.append(name, value);
  if (blob) form.append('file', new Blob([blob], { type: file.type }), presigned.key);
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

/** Uses XMLHttpRequest: the phone's `fetch` can't send local files in forms. */
function postForm(address: string, form: FormData) {
  return new Promise<{ status: number; answer: string }>((resolve, reject) => {
    const request = new XMLHttpRequest();
    request.open('POST', address);
    request.onload = () => resolve({ status: request.status, answer: request.responseText });
    request.onerror = () => reject(new TypeError('The file could not be sent.'));
    request.ontimeout = request.onerror;
    request.timeout = UPLOAD_TIMEOUT;
    request.send(form);
  });
}

const UPLOAD_TIMEOUT = 600_000;

function readElement(xml: string, name: string): string | undefined {
  return xml.match(new RegExp(`<${name}>([^<]*)</${name}>`))?.[1];
}
