import { useIntl } from '#/components/intl';
import { alertError } from '#/device/alerts';
import { pickMedia, type MediaOptions, type MediaSource } from '#/device/pickers';
import { getImagePickerErrorMessage } from '#/rules/exceptions';

import { formatAsses, IMAGE_QUALITY, type PickedImage } from './uploads';

export function useMediaPicker() {
  const intl = useIntl();
  return async (source: MediaSource, options: Omit<MediaOptions, 'quality'>): Promise<PickedImage[]> => {
    try {
      return (await pickMedia(source, { ...options, quality: IMAGE_QUALITY })).map(formatAsses);
    } catch (error) {
      console.warn('Nothing was picked:', error);
      alertError({
        title: intl.formatMessage({ id: 'alert-error-title', defaultMessage: 'Error' }),
        text: getImagePickerErrorMessage(error, intl),
      });
      return [];
    }
  };
}
