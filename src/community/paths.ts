import { fillPath } from '#/rules/paths';

export function getMemberHref(organizationId: string, membershipId: string): string {
  return fillPath('/suite/organizations/:organizationId/community/users/:membershipId', {
    organizationId,
    membershipId,
  });
}

export function getCompanyHref(organizationId: string, companyId: string): string {
  return fillPath('/suite/organizations/:organizationId/community/companies/:companyId', {
    organizationId,
    companyId,
  });
}
