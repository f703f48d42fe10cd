import { Directory, File, Paths } from 'expo-file-system';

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

export function deleteDocuments() {
  try {
    if (folder().exists) folder().delete();
  } catch (error) {
    console.warn('The opened documents were not deleted:', error);
  }
}
