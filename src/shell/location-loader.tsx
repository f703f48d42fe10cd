import { createContext, useContext, useState, type ComponentType, type ReactNode } from 'react';

import { HeaderForPages } from '#/components/headers';
import { useNavigation } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { featureAccess, type AccessRule } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { RoleType } from '#/rules/records/roles';

import { ORGANIZATIONS_PATH, useSWRMembershipRoleTypeInOrganization, useSWRMembershipsMy } from './queries';
import { PageBodyNotFound } from './record-page';
import { useFindCachedRecord } from './records';
import { useQuery } from './request-cache';
import type { Screen } from './screen';
import { useSession } from './session';

type LocationValue = {
  organization: Organization;
  hasAccess: boolean;
  roleType?: RoleType;
  isRoleKnown: boolean;
};

const OrganizationContext = createContext<LocationValue | undefined>(undefined);

function useLocationValue(): LocationValue {
  const value = useContext(OrganizationContext);
  if (!value) throw new Error('Only screens of a location have a location to read.');
  return value;
}

export const useOrganization = () => useLocationValue().organization;

export const useHasAccess = () => useLocationValue().hasAccess;

export const useRoleType = () => useLocationValue().roleType;

export const useIsRoleKnown = () => useLocationValue().isRoleKnown;

/** Pages that wait for the role, since their content depends on it. */
const rolePages = new Set<AccessRule>([
  featureAccess.desks,
  featureAccess.equipment,
  featureAccess.offices,
  featureAccess.parking,
  featureAccess.rooms,
]);

export const isCheckedByPlatform: AccessRule = () => true;

export function atLocation(path: string, getScreen: () => Screen, hasAccess = getFeatureAccess(path)) {
  let wrapped: Screen | undefined;
  return {
    name: `/suite/organizations/:organizationId/${path}`,
    getComponent: () => (wrapped ??= withMiddlewareOrganizationDefaultLoading(getScreen(), hasAccess)),
  };
}

function getFeatureAccess(path: string): AccessRule {
  const [feature = ''] = path.split('/');
  return (featureAccess as Record<string, AccessRule | undefined>)[feature] ?? isCheckedByPlatform;
}

type LocationScreenProps = { route: { params?: { organizationId?: string } } };

function withMiddlewareOrganizationDefaultLoading(screen: Screen, hasAccess: AccessRule): Screen {
  const Page = screen as ComponentType<LocationScreenProps>;
  return function LocationScreen(props: LocationScreenProps) {
    return (
      <MiddlewareOrganizationLoading
        hasAccess={hasAccess}
        organizationId={props.route.params?.organizationId ?? ''}
      >
        <Page {...props} />
      </MiddlewareOrganizationLoading>
    );
  };
}

export function MiddlewareOrganizationLoading({
  children,
  hasAccess,
  organizationId,
}: {
  children: ReactNode;
  hasAccess: AccessRule;
  organizationId: string;
}) {
  const user = useSession();
  const memberships = useSWRMembershipsMy();
  const { roleType } = useSWRMembershipRoleTypeInOrganization({ organizationId });
  const findCachedRecord = useFindCachedRecord();
  const query = useQuery<{ organization?: Organization }>(
    fillPath('/organizations/v1.0/:organizationId', { organizationId }),
  );
  const list = { path: ORGANIZATIONS_PATH, name: 'organizations' };
  const organization = query.data
    ? query.data.organization
    : findCachedRecord<Organization>(list, organizationId);
  const isRoleKnown = user === null || memberships.data !== undefined;
  // Keeps the page mounted during a sign-in.
  const [wasRoleKnown, setWasRoleKnown] = useState(false);
  if (isRoleKnown && !wasRoleKnown) setWasRoleKnown(true);
  if (!organization) {
    return (
      <>
        <HeaderForPages />
        {query.isLoading ? <PageBodyLoading /> : <PageBodyNoLocation />}
      </>
    );
  }
  const value = {
    organization,
    roleType,
    isRoleKnown,
    hasAccess: (wasRoleKnown || !rolePages.has(hasAccess)) && hasAccess(roleType, organization, user?.id),
  };
  return <OrganizationContext value={value}>{children}</OrganizationContext>;
}

function PageBodyNoLocation() {
  const navigation = useNavigation();
  return (
    <PageBodyNotFound
      text={{
        id: 'suite-page-error-not-found-description',
        defaultMessage: "We couldn't find the page you were looking for.",
      }}
      // Above a modal there is no tab: going to the home would close the modal, too.
      onReturn={() => (navigation.getParent() ? navigation.popToTop() : navigation.goBack())}
    />
  );
}
