import { useIntl } from '#/components/intl';
import { alertError } from '#/device/alerts';
import { pickMedia, type MediaOptions, type MediaSource } from '#/device/pickers';
import { getImagePickerErrorMessage } from '#/rules/exceptions';

import { usePageState } from './session';
import { formatAsses, IMAGE_QUALITY, type PickedImage } from './uploads';

const usePickers = () => usePageState('open pickers', 0);

/** For this screen. Also true for some seconds after a picker has closed, while the phone prepares its pictures. */
export function useIsPicking(): boolean {
  return usePickers()[0] > 0;
}

export function useMediaPicker() {
  const intl = useIntl();
  const [, editPickers] = usePickers();
  return async (
    source: MediaSource,
    options: Omit<MediaOptions, 'quality'>,
    onPick: (picked: PickedImage) => void,
  ) => {
    editPickers((count) => count + 1);
    try {
      const media = await pickMedia(source, { ...options, quality: IMAGE_QUALITY });
      media.forEach((medium) => onPick(formatAsses(medium)));
    } catch (error) {
      console.warn('Nothing was picked:', error);
      alertError({
        title: intl.formatMessage({ id: 'alert-error-title', defaultMessage: 'Error' }),
        text: getImagePickerErrorMessage(error, intl),
      });
    }
    editPickers((count) => count - 1);
  };
}
