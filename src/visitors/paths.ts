import { fillPath } from '#/rules/paths';

/** A visit, as its host sees it. */
export function getVisitHref(organizationId: string, visitId: string): string {
  return fillPath('/suite/organizations/:organizationId/visitors/:visitId', { organizationId, visitId });
}
