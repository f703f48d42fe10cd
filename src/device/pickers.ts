import { getDocumentAsync } from 'expo-document-picker';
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
  return assets ?? [];
}

export type PickedDocument = {
  name: string;
  uri: string;
  size?: number;
  mimeType?: string;
  /** The content, in browsers only. */
  file?: Blob;
};

export async function pickDocuments(): Promise<PickedDocument[]> {
  return (await getDocumentAsync()).assets ?? [];
}
