import { Directory, File, Paths } from 'expo-file-system';

import { randomUUID } from './random-uuid';

const folder = () => new Directory(Paths.cache, 'documents');

/** Throws what `load` throws, or an error of its own if no app opens the type. */
export async function openDocument({
  name,
  type,
  load,
}: {
  name: string;
  type: string;
  load: () => Promise<Uint8Array<ArrayBuffer>>;
}) {
  const content = await load();
  folder().create({ idempotent: true });
  const file = new File(folder(), name);
  await file.write(content);
  await file.preview({ mimeType: type });
}

/** Documents of other apps may still be in the cloud, and uploads need a file whose size is known. */
export async function copyDocument(uri: string): Promise<string> {
  if (!uri.startsWith('content:')) return uri;
  folder().create({ idempotent: true });
  const copy = new File(folder(), randomUUID());
  await new File(uri).copy(copy);
  return copy.uri;
}

export function deleteDocuments() {
  try {
    if (folder().exists) folder().delete();
  } catch (error) {
    console.warn('The opened documents were not deleted:', error);
  }
}
