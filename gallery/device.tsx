import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { ButtonRound } from '#/components/buttons';
import { MaterialIconFilled } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { QRCode } from '#/components/qr-code';
import { useTask } from '#/components/task';
import { useThemeNative } from '#/components/theme';
import { ZoomArea } from '#/components/zoom-area';
import { openCalendarEvent } from '#/device/calendar';
import { Drawing, Shape } from '#/device/drawing';
import { playSelectionHaptic } from '#/device/haptics';
import { downloadAndOpenFile } from '#/shell/downloads';

import { Case, GalleryPage } from './frame';

const event = {
  title: 'Summer party',
  startDate: '2026-07-01T18:00:00.000Z',
  endDate: '2026-07-01T22:00:00.000Z',
  location: 'The roof',
  notes: 'Bring a friend.',
  url: 'https://lantern.example/suite/organizations/1/events/2',
};

export default function GalleryDevice() {
  const intl = useIntl();
  const { error } = useThemeNative();
  const { run } = useTask('Not added to the calendar:');
  return (
    <GalleryPage>
      <Case label="ZoomArea, Drawing, Shape: a plan of 900 x 600 whose desks can be pressed">
        <Plan />
      </Case>
      <Case label="QRCode">
        <QRCode value="https://app.lantern.example/lantern/locations/1/events/ticket/8d0c7f52" />
      </Case>
      <Case row label="MaterialIconFilled">
        <MaterialIconFilled name="favorite" color={error} />
        <MaterialIconFilled name="favorite-border" color={error} />
      </Case>
      <Case row label="Calendar, document, haptic">
        <ButtonRound label="Add to calendar" onPress={() => void run(() => openCalendarEvent(event))} />
        <ButtonRound
          label="View PDF"
          onPress={() =>
            void downloadAndOpenFile({
              filename: 'Invoice 12/2026.pdf',
              intl,
              setIsLoading: (isLoading) => console.info(`loading ${isLoading}`),
              url: '/invoice.pdf',
            })
          }
        />
        <ButtonRound label="Tick" onPress={playSelectionHaptic} />
      </Case>
    </GalleryPage>
  );
}

function Plan() {
  const { error, onSurface38, onSurfaceVariant } = useThemeNative();
  const area = { width: 340, height: 300 };
  const plan = { width: 900, height: 600 };
  const desks = Array.from({ length: 12 }, (_, index) => ({
    label: `Desk ${index + 1}`,
    x: 80 + (index % 4) * 200,
    y: 80 + Math.floor(index / 4) * 170,
  }));
  return (
    <GestureHandlerRootView style={{ alignItems: 'center' }}>
      <ZoomArea size={area} contentSize={plan} minScale={area.width / plan.width}>
        <Drawing {...plan} viewBox="0 0 900 600">
          <Shape
            tagName="rect"
            attributes={{ x: 10, y: 10, width: 880, height: 580, fill: 'none', stroke: onSurfaceVariant }}
          />
          {desks.map(({ label, x, y }, index) => (
            <Shape key={label} tagName="g" label={label} onPress={() => console.info(label)}>
              <Shape
                tagName="rect"
                attributes={{ x, y, width: 140, height: 90, rx: 8, fill: index % 3 ? '#5BB974' : error }}
              />
              <Shape tagName="text" attributes={{ x: x + 20, y: y + 55, fontSize: 28, fill: '#ffffff' }}>
                {label}
              </Shape>
            </Shape>
          ))}
          <Shape tagName="circle" attributes={{ cx: 150, cy: 125, r: 90, fill: onSurface38 }} />
          <Shape tagName="script" attributes={{ onclick: 'alert(1)' }} />
        </Drawing>
      </ZoomArea>
    </GestureHandlerRootView>
  );
}
