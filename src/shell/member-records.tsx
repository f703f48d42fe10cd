import { useState, type ReactNode } from 'react';

import { PageBodyQuery } from '#/components/page-query';

import { useSWRCompanyById, useSWRMembershipInOrganization } from './queries';
import { getStatus } from './requests';

/**
 * Shows what acts for a member at a location once their membership there is known, and their company where that is
 * needed: without them it would take the member for a newcomer, and overwrite what they are billed by.
 */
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
  // A purchase can found a company, which is then asked for: what shows the purchase stays meanwhile.
  const [wasKnown, setWasKnown] = useState(false);
  if (!missing && !wasKnown) setWasKnown(true);
  if (!missing || wasKnown) return children;
  // An answer without the company is no answer: a purchase would found a second one.
  const { error = new Error(), isLoading, retry } = missing;
  return (
    <PageBodyQuery
      query={{ error, isLoading, retry }}
      errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }}
    />
  );
}
