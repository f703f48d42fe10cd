import { getScreenMobileMaxWidth, useSafeAreaWidth } from '#/components/layout';
import { InfiniteList } from '#/components/lists';
import type { RefreshProps } from '#/components/pull';
import type { Organization } from '#/rules/records/locations';

import { getSubscriber, isAt, isOrganizationActive } from './home-locations';
import type { Home } from './home-records';
import { OrganizationHomeSection } from './location-section';
import { Widget } from './widgets';

export function ListedLocations({ home, pull }: { home: Home; pull: RefreshProps }) {
  const { allMemberships, companies, listed, memberships, membershipRequests } = home;
  const isPhone = useSafeAreaWidth() <= getScreenMobileMaxWidth();
  const isMembershipInNetwork = memberships.length > 0;
  // While unknown, assumes a plan, so that no member is asked to sign up.
  const isSubscription =
    !home.arePlansKnown || [...allMemberships, ...companies].some(({ subscription }) => subscription);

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
      // Enough to fill the screen: members see more boxes in each location.
      initialNumToRender={isPhone && isMembershipInNetwork ? 3 : 5}
      keyExtractor={({ id }) => id}
      renderItem={renderSection}
      ListHeaderComponent={<Widget />}
      {...pull}
    />
  );
}
