import { Directory, File, Paths } from 'expo-file-system';

const folder = () => new Directory(Paths.cache, 'documents');

/**
 * Opens a document in the system's viewer, from a file in the app's private cache that replaces an earlier
 * one of that name. Throws if it fails to load or no app opens its type.
 */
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

/** Deletes all opened documents: they are the member's. */
export function deleteDocuments() {
  try {
    if (folder().exists) folder().delete();
  } catch (error) {
    console.warn('The opened documents were not deleted:', error);
  }
}
