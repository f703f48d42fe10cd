import { StyleSheet, View } from 'react-native';

import { isBeingPaid } from '#/booking/queries';
import { TouchableNativeFeedbackMaterial } from '#/components/buttons';
import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { useLinkTo } from '#/components/navigation';
import { useThemeNative } from '#/components/theme';
import { formatInterval, getTimeConfig } from '#/rules/date-texts';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Booking } from '#/rules/records/bookings';
import { getRoomBookingText } from '#/rules/room-calendar';
import { ROW_HEIGHT } from '#/rules/room-calendar-grid';
import { useOrganization } from '#/shell/location-loader';

import { CalendarText } from './calendar-text';

type Block = { booking: Booking; top: number; bottom: number };

export function CalendarAppointment({
  booking,
  top,
  bottom,
  userRef,
}: Block & { userRef: string | undefined }) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const { timezoneId } = useOrganization();
  const { background, onPrimary, onSecondaryContainer, primary, secondaryContainer } = useThemeNative();

  const { attendees, id, organizationRef, startDate, endDate, title, userRefOwner } = booking;
  const isOwn =
    userRef !== undefined &&
    (userRef === userRefOwner || attendees?.some(({ user }) => user?.id === userRef) === true);
  const color = isOwn ? primary : secondaryContainer;
  const isOutlined = isBeingPaid(booking);
  const look = isOutlined
    ? { backgroundColor: background, borderWidth: 1, borderColor: color }
    : { backgroundColor: color, paddingVertical: 1 };
  const textStyle = { color: isOutlined ? color : isOwn ? onPrimary : onSecondaryContainer };

  const config = getTimeConfig(timezoneId);
  const [from, until] = [startDate, endDate].map((date) => intl.formatTime(date, config));
  const interval = formatInterval(from!, until!);
  const texts = [title, getRoomBookingText({ booking, intl, userRef })].filter(
    (text) => !isStringTrimmedEmpty(text),
  );
  const [first, ...others] = [...texts, interval];
  return (
    <View style={[styles.block, look, { top, height: bottom - top - 2 }]}>
      <TouchableNativeFeedbackMaterial
        aria-label={[...texts, interval].join(', ')}
        style={styles.content}
        onPress={() =>
          linkTo(
            fillPath('/suite/organizations/:organizationId/bookings/:bookingId', {
              organizationId: organizationRef,
              bookingId: id,
            }),
          )
        }
      >
        <View style={styles.firstLine}>
          <CalendarText
            adjustsFontSizeToFit
            style={[texts.length > 0 ? fontMaterialStyles.textAppearanceLabelLarge : small, textStyle]}
          >
            {first}
          </CalendarText>
        </View>
        {bottom - top > ROW_HEIGHT ? (
          <View style={styles.otherLines}>
            {others.map((text) => (
              <CalendarText key={text} style={[small, textStyle]}>
                {text}
              </CalendarText>
            ))}
          </View>
        ) : null}
      </TouchableNativeFeedbackMaterial>
    </View>
  );
}

export function CalendarPreparation({ booking, height, top, bottom }: Block & { height: number }) {
  const { background, surfaceVariant } = useThemeNative();
  const look = isBeingPaid(booking)
    ? { backgroundColor: background, borderWidth: 1, borderColor: surfaceVariant }
    : { backgroundColor: surfaceVariant };
  return [top - height, bottom - 1].map((place) => (
    <View key={place} style={[styles.block, look, { top: place, height: height - 1 }]} />
  ));
}

const small = fontMaterialStyles.textAppearanceBodySmall;

const styles = StyleSheet.create({
  block: { position: 'absolute', start: 0, end: 8, borderRadius: 2, overflow: 'hidden' },
  content: { flex: 1 },
  firstLine: { maxHeight: ROW_HEIGHT - 4, justifyContent: 'center', paddingHorizontal: 4 },
  otherLines: { height: ROW_HEIGHT, justifyContent: 'space-evenly', paddingHorizontal: 4 },
});
