import { useRef, useState } from 'react';

import { useFailureAlert } from '#/components/task';
import { fillPath } from '#/rules/paths';
import { useIsPicking } from '#/shell/media-picker';
import { useUpload, type PickedImage } from '#/shell/uploads';

export function usePhotoUpload({
  userId,
  photoUrl,
  onChange,
  onFailure,
}: {
  userId: string;
  photoUrl?: string | null;
  onChange: (photoKey: string | null) => void;
  onFailure: () => void;
}) {
  const tellFailure = useFailureAlert('The photo was not uploaded:');
  const uploadFile = useUpload({
    path: fillPath('/users/v1.0/:userId/picture/upload_url', { userId }),
    record: 'image',
  });
  const [url, setUrl] = useState(photoUrl);
  const [isUploading, setIsUploading] = useState(false);
  const isPicking = useIsPicking();
  const lastChoice = useRef(0);

  return {
    url,
    isUploading: isPicking || isUploading,
    async upload(picture: PickedImage) {
      const choice = ++lastChoice.current;
      setUrl(picture.path);
      setIsUploading(true);
      try {
        const photoKey = await uploadFile(picture);
        if (choice !== lastChoice.current) return;
        onChange(photoKey);
        setIsUploading(false);
      } catch (error) {
        if (choice !== lastChoice.current) return;
        onFailure();
        setUrl(null);
        setIsUploading(false);
        tellFailure(error);
      }
    },
    remove() {
      lastChoice.current += 1;
      setUrl(null);
      setIsUploading(false);
      onChange(null);
    },
  };
}
