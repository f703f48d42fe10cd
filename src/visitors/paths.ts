import { fillPath } from '#/rules/paths';

export function getVisitHref(organizationId: string, visitId: string): string {
  return fillPath('/suite/organizations/:organizationId/visitors/:visitId', { organizationId, visitId });
}
