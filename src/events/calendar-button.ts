import { useIntl } from '#/components/intl';
import { useTask } from '#/components/task';
import { trackMixpanelEvent } from '#/device/analytics';
import { openCalendarEvent } from '#/device/calendar';
import type { Event, TicketEvent } from '#/rules/records/events';
import { useNetworkDomain } from '#/shell/queries';

import { getEventHref } from './paths';

export function useCalendarButton(event: Event | TicketEvent, organizationId: string) {
  const intl = useIntl();
  const domain = useNetworkDomain();
  const { run } = useTask('The event was not added to the calendar:');
  const { endDate, id: eventId = '', startDate, title, venue } = event;
  const add = () => {
    trackMixpanelEvent('Add to Calendar', { eventId, organizationId });
    return openCalendarEvent({
      title,
      startDate,
      endDate: endDate ?? startDate,
      location: venue,
      url: domain + getEventHref({ id: eventId, locationRef: organizationId }),
    });
  };
  return {
    label: intl.formatMessage({ id: 'op6XsK', defaultMessage: 'Add to calendar' }),
    onPress: () => void run(add),
  };
}
