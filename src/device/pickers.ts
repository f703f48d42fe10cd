import { getDocumentAsync } from 'expo-document-picker';
import { launchCameraAsync, launchImageLibraryAsync, type ImagePickerAsset } from 'expo-image-picker';

export type MediaSource = 'camera' | 'library';

export type MediaOptions = {
  mediaTypes: ('images' | 'videos')[];
  /** Picture quality from 0 to 1. */
  quality: number;
  /** Lets the member crop a square. Browsers don't offer it. */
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

/** Picks pictures and videos, or takes one. Empty if the member cancels; throws without the permission. */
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
  /** Not every app provides a document's size and type. */
  size?: number;
  mimeType?: string;
  /** The content, in browsers only. */
  file?: Blob;
};

/** Picks any file. Empty if the member cancels. */
export async function pickDocuments(): Promise<PickedDocument[]> {
  return (await getDocumentAsync()).assets ?? [];
}
