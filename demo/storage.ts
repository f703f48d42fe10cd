import { createFamily } from './family.ts';
import { createSecret, type DemoNetwork } from './network.ts';
import { Refusal } from './refusals.ts';

/** Files are uploaded directly to a storage service outside the API: its errors are XML. */
export const storage = createFamily();

storage.post('/uploads', async (c) => {
  const form = await c.req.formData().catch(() => undefined);
  if (form === undefined) return refuseFile('MalformedPOSTRequest', 'The body is not a form.');
  const key = form.get('key');
  const upload = typeof key === 'string' ? c.env.network.uploads.get(key) : undefined;
  if (
    upload === undefined ||
    Object.entries(upload.fields).some(([name, value]) => form.get(name) !== value)
  ) {
    return refuseFile('AccessDenied', 'The fields differ from those that were handed out.', 403);
  }
  const file = form.get('file');
  if (!(file instanceof File)) return refuseFile('InvalidArgument', 'The form must hold one file.');
  if (file.size > upload.maxSize) {
    const limit = `<MaxSizeAllowed>${upload.maxSize}</MaxSizeAllowed>`;
    return refuseFile('EntityTooLarge', 'The file exceeds the maximum size.', 400, limit);
  }
  upload.content = new Uint8Array(await file.arrayBuffer());
  return c.body(null, 204);
});

storage.get('/:key{.+}', (c) => {
  const upload = c.env.network.uploads.get(c.req.param('key'));
  if (upload?.content === undefined) return refuseFile('NoSuchKey', 'The specified key does not exist.', 404);
  return c.body(upload.content, 200, {
    'Content-Type': upload.type,
    'Cache-Control': 'private, max-age=31536000, immutable',
    // Uploads share the app's origin here, and may come from somebody else.
    'Content-Security-Policy':
      "sandbox; default-src 'none'; img-src 'self'; media-src 'self'; style-src 'unsafe-inline'",
    'X-Content-Type-Options': 'nosniff',
  });
});

export function announceUpload(
  network: DemoNetwork,
  folder: string,
  { type, maxSize }: { type: unknown; maxSize: number },
) {
  if (typeof type !== 'string' || !/^[\w.+-]+\/[\w.+-]+$/.test(type)) {
    throw new Refusal(400, undefined, 'type must be a MIME type.');
  }
  const key = `${folder}/${createSecret()}`;
  const fields = { key, 'Content-Type': type, policy: createSecret(), 'x-signature': createSecret() };
  network.uploads.set(key, { type, maxSize, fields });
  return { key, uploadUrl: `${network.url}/storage/uploads`, uploadUrlFields: fields };
}

export function uploadedUrl(network: DemoNetwork, key: string): string {
  if (network.uploads.get(key)?.content === undefined)
    throw new Refusal(400, undefined, 'The file was not uploaded.');
  return `${network.url}/storage/${key}`;
}

function refuseFile(code: string, message: string, status = 400, more = ''): Response {
  const error = `<Error><Code>${code}</Code><Message>${message}</Message>${more}</Error>`;
  return new Response(`<?xml version="1.0" encoding="UTF-8"?>\n${error}`, {
    status,
    headers: { 'Content-Type': 'application/xml' },
  });
}
