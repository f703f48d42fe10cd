import { getDocumentAsync } from 'expo-document-picker';
import { File } from 'expo-file-system';
import { launchCameraAsync, launchImageLibraryAsync, type ImagePickerAsset } from 'expo-image-picker';

export type MediaSource = 'camera' | 'library';

export type MediaOptions = {
  mediaTypes: ('images' | 'videos')[];
  quality: number;
  isSquare?: boolean;
  allowsMultipleSelection?: boolean;
};

export type PickedMedia = Pick<
  ImagePickerAsset,
  'fileName' | 'fileSize' | 'height' | 'mimeType' | 'uri' | 'width'
> & {
  /** The content, in browsers only. */
  file?: Blob;
};

/** Empty if the member cancels; throws if they don't allow the camera. */
export async function pickMedia(
  source: MediaSource,
  { isSquare = false, ...options }: MediaOptions,
): Promise<PickedMedia[]> {
  const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
  const { assets } = await launch({ ...options, ...(isSquare && { allowsEditing: true, aspect: [1, 1] }) });
  for (const { file, type, uri } of assets ?? []) {
    if (type === 'image' && !file) clearExif(uri);
  }
  return assets ?? [];
}

/**
 * The picker copies what the camera noted, such as the place, into its compressed pictures. In a JPEG file these
 * notes come first: after the bytes ff d8 ff e1, and their length in two bytes, which counts itself.
 */
function clearExif(uri: string) {
  const picture = new File(uri).open();
  const [, , , kind, high = 0, low = 0] = picture.readBytesSync(6);
  if (kind === 0xe1) picture.writeBytesSync(new Uint8Array(high * 256 + low - 2));
  picture.close();
}

export type PickedDocument = {
  name: string;
  uri: string;
  size?: number;
  mimeType?: string;
  /** The content, in browsers only. */
  file?: Blob;
};

/** The picker would freeze the app while it copies a document, perhaps from the cloud: `copyDocument` does it. */
export async function pickDocuments(): Promise<PickedDocument[]> {
  return (await getDocumentAsync({ copyToCacheDirectory: false })).assets ?? [];
}
