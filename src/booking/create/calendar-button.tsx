import { ButtonRound, type ButtonRoundType } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { useTask } from '#/components/task';
import { trackMixpanelEvent } from '#/device/analytics';
import { openCalendarEvent } from '#/device/calendar';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Booking } from '#/rules/records/bookings';
import type { Organization } from '#/rules/records/locations';
import { displayResourceLocation } from '#/rules/resources';
import { useNetworkDomain } from '#/shell/queries';

export function ButtonAddToCalendar({
  booking,
  organization,
  typeAndroid,
}: {
  booking: Booking;
  organization: Pick<Organization, 'address' | 'id'>;
  typeAndroid: ButtonRoundType;
}) {
  const intl = useIntl();
  const domain = useNetworkDomain();
  const { run } = useTask('The booking was not added to the calendar:');
  const add = () => {
    const { id: bookingId, title, startDate, endDate, memo, resource } = booking;
    const organizationId = organization.id;
    trackMixpanelEvent('Add to Calendar', { bookingId, organizationId });
    const path = fillPath('/suite/organizations/:organizationId/bookings/:bookingId', {
      organizationId,
      bookingId,
    });
    return openCalendarEvent({
      title: (isStringTrimmedEmpty(title) ? displayResourceLocation(resource) : title) ?? '',
      startDate,
      endDate,
      location: organization.address,
      notes: memo,
      url: `${domain}${path}`,
    });
  };
  return (
    <ButtonRound
      typeAndroid={typeAndroid}
      label={intl.formatMessage({ id: 'op6XsK', defaultMessage: 'Add to calendar' })}
      onPress={() => void run(add)}
    />
  );
}
