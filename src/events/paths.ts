import { fillPath } from '#/rules/paths';
import type { Event } from '#/rules/records/events';

export function getEventHref({ id, locationRef }: Pick<Event, 'id' | 'locationRef'>): string {
  return fillPath('/suite/organizations/:organizationId/events/:eventId', {
    organizationId: locationRef ?? '',
    eventId: id,
  });
}
