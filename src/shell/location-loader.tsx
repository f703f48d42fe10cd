import { createContext, useContext, useState, type ComponentType, type ReactNode } from 'react';

import { HeaderForPages } from '#/components/headers';
import { useNavigation } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { featureAccess, type AccessRule } from '#/rules/access';
import { isFailure } from '#/rules/exceptions';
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

/** The location of the current screen. Modals get theirs as a parameter instead. */
export const useOrganization = () => useLocationValue().organization;

/** Whether the member, or a visitor, may see the current page. False too while their memberships are on their way. */
export const useHasAccess = () => useLocationValue().hasAccess;

/** The member's role at the location of the current screen. */
export const useRoleType = () => useLocationValue().roleType;

/** Until the memberships have answered, a member looks like a visitor. */
export const useIsRoleKnown = () => useLocationValue().isRoleKnown;

/** Pages that wait for the role: what they offer, and when, depends on it. */
const offers = new Set<AccessRule>([
  featureAccess.desks,
  featureAccess.equipment,
  featureAccess.offices,
  featureAccess.parking,
  featureAccess.rooms,
]);

/** For pages about which the platform itself decides, record by record. */
export const isOpenToAll: AccessRule = () => true;

/**
 * A route below a location: its path there, and its screen, which loads at first use. Who may see it follows from the
 * feature with whose name the path begins, unless it has a rule of its own.
 */
export function atLocation(path: string, getScreen: () => Screen, hasAccess = getFeatureAccess(path)) {
  let wrapped: Screen | undefined;
  return {
    name: `/suite/organizations/:organizationId/${path}`,
    getComponent: () => (wrapped ??= withMiddlewareOrganizationDefaultLoading(getScreen(), hasAccess)),
  };
}

function getFeatureAccess(path: string): AccessRule {
  const [feature = ''] = path.split('/');
  return (featureAccess as Record<string, AccessRule | undefined>)[feature] ?? isOpenToAll;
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

/** Shows a screen of a location once the location is there. */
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
  // The list of all locations, if it happens to be there, has the record until the answer comes.
  const list = { path: ORGANIZATIONS_PATH, name: 'organizations' };
  const organization = query.data
    ? query.data.organization
    : findCachedRecord<Organization>(list, organizationId);
  const isRoleKnown = user === null || memberships.data !== undefined;
  // Whoever signs in on the page goes on there.
  const [wasRoleKnown, setWasRoleKnown] = useState(false);
  if (isRoleKnown && !wasRoleKnown) setWasRoleKnown(true);
  if (!organization) {
    return (
      <>
        <HeaderForPages />
        {query.isLoading ? <PageBodyLoading /> : <PageBodyNoLocation error={query.error} />}
      </>
    );
  }
  const value = {
    organization,
    roleType,
    isRoleKnown,
    hasAccess: (wasRoleKnown || !offers.has(hasAccess)) && hasAccess(roleType, organization, user?.id),
  };
  return <OrganizationContext value={value}>{children}</OrganizationContext>;
}

function PageBodyNoLocation({ error }: { error: unknown }) {
  const navigation = useNavigation();
  return (
    <PageBodyNotFound
      text={
        isFailure(error)
          ? { id: 'YJX+r0', defaultMessage: "Couldn't load" }
          : {
              id: 'suite-page-error-not-found-description',
              defaultMessage: "We couldn't find the page you were looking for.",
            }
      }
      // Above a modal, where no tab is around the page, the way to the home would close that as well.
      onReturn={() => (navigation.getParent() ? navigation.popToTop() : navigation.goBack())}
    />
  );
}
