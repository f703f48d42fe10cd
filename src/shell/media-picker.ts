import { useIntl } from '#/components/intl';
import { alertError } from '#/device/alerts';
import { pickMedia, type MediaOptions, type MediaSource } from '#/device/pickers';
import { getImagePickerErrorMessage } from '#/rules/exceptions';

import { usePageState } from './session';
import { formatAsses, IMAGE_QUALITY, type PickedImage } from './uploads';

const usePicking = () => usePageState('picking', false);

/** For this screen. Also true for some seconds after a picker has closed, while the phone prepares its pictures. */
export function useIsPicking(): boolean {
  return usePicking()[0];
}

export function useMediaPicker() {
  const intl = useIntl();
  const [, setIsPicking, readIsPicking] = usePicking();
  return async (
    source: MediaSource,
    options: Omit<MediaOptions, 'quality'>,
    onPick: (picked: PickedImage) => void,
  ) => {
    // Taps while a slow camera opens could open a second one, and the first call would never end.
    if (readIsPicking()) return;
    setIsPicking(() => true);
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
    setIsPicking(() => false);
  };
}
