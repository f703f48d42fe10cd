import { getDocumentAsync } from 'expo-document-picker';
import { launchCameraAsync, launchImageLibraryAsync, type ImagePickerAsset } from 'expo-image-picker';

export type MediaSource = 'camera' | 'library';

export type MediaOptions = {
  mediaTypes: ('images' | 'videos')[];
  /** Compression of pictures, up to 1. */
  quality: number;
  /** The member cuts a square out of the picture. Browsers don't offer it. */
  isSquare?: boolean;
  allowsMultipleSelection?: boolean;
};

export type PickedMedia = Pick<
  ImagePickerAsset,
  'fileName' | 'fileSize' | 'height' | 'mimeType' | 'uri' | 'width'
> & {
  /** In the browser, the content itself. */
  file?: Blob;
};

/** Pictures and videos of the phone, or a new one. Nothing when the member cancels; throws without the permission. */
export async function pickMedia(
  source: MediaSource,
  { isSquare = false, ...options }: MediaOptions,
): Promise<PickedMedia[]> {
  const launch = source === 'camera' ? launchCameraAsync : launchImageLibraryAsync;
  const { assets } = await launch({ ...options, ...(isSquare && { allowsEditing: true, aspect: [1, 1] }) });
  return assets ?? [];
}

export type PickedDocument = {
  name: string;
  uri: string;
  /** Not every app that holds documents tells their size and type. */
  size?: number;
  mimeType?: string;
  /** In the browser, the content itself. */
  file?: Blob;
};

/** A file of any kind. Nothing when the member cancels. */
export async function pickDocuments(): Promise<PickedDocument[]> {
  return (await getDocumentAsync()).assets ?? [];
}
