import { MaterialIconButton } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { MenuAnchor } from '#/components/menu';
import type { MediaSource } from '#/device/pickers';
import { pickDocuments } from '#/device/pickers';

import { useIsPicking, useMediaPicker } from './media-picker';
import { formatDocument, type PickedFile } from './uploads';

export function AttachMenu({
  isDisabled = false,
  onPick,
}: {
  isDisabled?: boolean;
  onPick: (file: PickedFile) => void;
}) {
  const intl = useIntl();
  const pickMedia = useMediaPicker();
  const isPicking = useIsPicking();
  const attachMedia = (source: MediaSource) =>
    pickMedia(source, { mediaTypes: ['images', 'videos'] }, onPick);
  const attachDocument = async () => {
    try {
      (await pickDocuments()).forEach((document) => onPick(formatDocument(document)));
    } catch (error) {
      console.warn('No document was picked:', error);
    }
  };
  const entries = [
    {
      label: intl.formatMessage({ id: 'wmirkP', defaultMessage: 'Document' }),
      onPress: () => void attachDocument(),
    },
    {
      label: intl.formatMessage({ id: 'WExVSr', defaultMessage: 'Gallery' }),
      onPress: () => void attachMedia('library'),
    },
    {
      label: intl.formatMessage({ id: 'leu3Fa', defaultMessage: 'Take photo' }),
      onPress: () => void attachMedia('camera'),
    },
  ];
  return (
    <MenuAnchor entries={entries}>
      {(open) => (
        <MaterialIconButton
          aria-label={intl.formatMessage({ id: 'kfqDNE', defaultMessage: 'Attach from...' })}
          iconName="attach-file"
          // A second file would get lost: only one is sent at a time.
          isDisabled={isDisabled || isPicking}
          onPress={open}
        />
      )}
    </MenuAnchor>
  );
}
