import { useState, type ReactNode } from 'react';

import { PageBodyQuery } from '#/components/page-query';

import { useSWRCompanyById, useSWRMembershipInOrganization } from './queries';
import { getStatus } from './requests';

/** Without these records, forms would take a member for a newcomer, and overwrite their billing details. */
export function MiddlewareMemberRecords({
  children,
  needsCompany = false,
  organizationId,
}: {
  children: ReactNode;
  needsCompany?: boolean;
  organizationId: string;
}) {
  const memberships = useSWRMembershipInOrganization({ organizationId });
  const companyId = (needsCompany && memberships.membership?.companyRef) || undefined;
  const company = useSWRCompanyById({ companyId });
  const isCompanyKnown = !companyId || company.company || getStatus(company.error) === 404;
  const missing = !memberships.data ? memberships : isCompanyKnown ? undefined : company;
  // After a purchase that created a company, its result stays in view while the company loads.
  const [wasKnown, setWasKnown] = useState(false);
  if (!missing && !wasKnown) setWasKnown(true);
  if (!missing || wasKnown) return children;
  // A response without the company is an error: a purchase would create a second one.
  const { error = new Error(), isLoading, retry } = missing;
  return (
    <PageBodyQuery
      query={{ error, isLoading, retry }}
      errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }}
    />
  );
}
