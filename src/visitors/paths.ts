import { fillPath } from '#/rules/paths';

/** The host's page of a visit. */
export function getVisitHref(organizationId: string, visitId: string): string {
  return fillPath('/suite/organizations/:organizationId/visitors/:visitId', { organizationId, visitId });
}
