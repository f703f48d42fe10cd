import { useWindowDimensions } from 'react-native';

import { getButtonSmallMaxWidth, useSafeAreaWidth } from '#/components/layout';
import { InfiniteList } from '#/components/lists';
import type { RefreshProps } from '#/components/pull';
import { getRoleAtLocation } from '#/rules/access';
import type { Organization } from '#/rules/records/locations';

import { getFeatures } from './features';
import { getSubscriber, isAt, isOrganizationActive } from './home-locations';
import type { Home } from './home-records';
import { OrganizationHomeSection } from './location-section';
import { Widget } from './widgets';

/** The member's next bookings and tickets, above the locations. */
export function ListedLocations({ home, pull }: { home: Home; pull: RefreshProps }) {
  const { allMemberships, companies, listed, memberships, membershipRequests } = home;
  const { height } = useWindowDimensions();
  const boxesInRow = Math.ceil(useSafeAreaWidth() / getButtonSmallMaxWidth());
  const isMembershipInNetwork = memberships.length > 0;
  // While unknown, assumes a plan, so that no member is asked to sign up.
  const isSubscription =
    !home.areMembershipsKnown ||
    !home.areCompaniesKnown ||
    [...allMemberships, ...companies].some(({ subscription }) => subscription);

  const renderSection = ({ item: organization }: { item: Organization }) => {
    const subscriber = getSubscriber({
      companies,
      memberships: allMemberships,
      organizationId: organization.id,
    });
    return (
      <OrganizationHomeSection
        organization={organization}
        membership={memberships.find(isAt(organization))}
        membershipRequest={membershipRequests.find(isAt(organization))}
        company={subscriber.company}
        companySubscriptionPending={subscriber.company?.subscriptionPending}
        membershipSubscriptionPending={subscriber.membership?.subscriptionPending}
        isMembershipInNetwork={isMembershipInNetwork}
        isSubscription={isSubscription}
        organizationIsActive={isOrganizationActive({ memberships, organization })}
      />
    );
  };
  return (
    <InfiniteList
      data={listed}
      initialNumToRender={countSectionsOnScreen(home, { boxesInRow, height })}
      keyExtractor={({ id }) => id}
      renderItem={renderSection}
      ListHeaderComponent={<Widget />}
      {...pull}
    />
  );
}

/** The number of sections that fill the screen. They render first, the others later. */
function countSectionsOnScreen(
  { listed, memberships, user }: Home,
  { boxesInRow, height }: { boxesInRow: number; height: number },
): number {
  let filled = 0;
  let count = 0;
  for (const organization of listed) {
    if (filled >= height) break;
    const membership = memberships.find(isAt(organization));
    const boxes = getFeatures(getRoleAtLocation(membership, memberships.length > 0), organization, user?.id);
    filled += SECTION_HEIGHT + BOX_HEIGHT * Math.ceil(boxes.length / boxesInRow);
    count += 1;
  }
  return count;
}

const SECTION_HEIGHT = 52;
const BOX_HEIGHT = 56;
