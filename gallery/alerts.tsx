import { ScrollView } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { alertConfirmation, alertError, alertSuccess } from '#/device/alerts';
import { copyToClipboard } from '#/device/clipboard';
import { openURLInAppOrEmbedded } from '#/device/open-address';
import { shareLink } from '#/device/share';

export default function GalleryAlerts() {
  const intl = useIntl();
  const entries = {
    Error: () => alertError({ title: 'Error', text: 'Another booking already exists at the same time.' }),
    Confirmation: () =>
      alertConfirmation({
        title: 'Cancel booking',
        text: 'Are you sure you want to cancel this booking?',
        buttonNoLabel: 'Keep',
        buttonYesLabel: 'OK',
        onButtonYesPress: () => alertSuccess({ text: 'The booking is canceled.' }),
      }),
    'Two notices': () => {
      alertSuccess({ text: 'The booking is canceled.' });
      alertSuccess({ text: '3☆ will be returned to your balance.' });
    },
    Copy: () => copyToClipboard({ intl, text: 'Copied text' }),
    Share: () => shareLink({ url: 'https://example.com/suite/events/9', properties: { eventId: '9' } }),
    Link: () => openURLInAppOrEmbedded('https://example.com/a file%20name', alertLink),
  };
  return (
    <ScrollView contentContainerStyle={{ alignItems: 'flex-start', gap: 16, padding: 16 }}>
      {Object.entries(entries).map(([label, onPress]) => (
        <ButtonRound key={label} label={label} onPress={onPress} />
      ))}
    </ScrollView>
  );
}

const alertLink = (path: string) => alertSuccess({ text: path });
