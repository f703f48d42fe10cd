import { File, Paths } from 'expo-file-system';

/**
 * Opens a document in the system's viewer. It is kept in the app's private cache, in place of an earlier one of that
 * name. Throws when it cannot be loaded, or nothing on the phone shows its type.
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
  const file = new File(Paths.cache, name);
  await file.write(await load());
  await file.preview({ mimeType: type });
}
