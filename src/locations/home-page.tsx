import { useEffect, useEffectEvent, useState, type ComponentProps } from 'react';

import { ButtonRound } from '#/components/buttons';
import { HeaderForPages, type HeaderButtonItem } from '#/components/headers';
import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { InfiniteList, PageScrollView, withSafeAreaProviders } from '#/components/layout';
import { useFocusEffect, useNavigation, useReFocusEffect } from '#/components/navigation';
import { PageBodyError, PageBodyLoading, PageBodyLoginRequired, PageBodyNoData } from '#/components/page-bodies';
import { trackMixpanelEvent } from '#/device/analytics';
import { onReturnToForeground } from '#/device/app-state';
import { hasPositionPermission, requestPositionPermission } from '#/device/position';
import { getLoadErrorTexts } from '#/rules/load-errors';
import type { Organization } from '#/rules/records';
import { BADGES_PATH } from '#/shell/badges';
import { useLocation } from '#/shell/position';
import {
  COMPANIES_MY_PATH,
  MEMBERSHIPS_MY_PATH,
  ORGANIZATIONS_PATH,
  useAccount,
  useNetworkTitle,
  useSWRCompaniesMy,
  useSWRMembershipsMy,
  useSWROrganizations,
} from '#/shell/queries';
import { useRequestCache } from '#/shell/request-cache';
import { useUserChange } from '#/shell/signed-in-user';

import { HomeBackground, useHomeColors } from './home-background';
import {
  getJoinableOrganizations,
  getMemberMemberships,
  getSubscriber,
  hasSelfSignup,
  isOrganizationActive,
  useSelectorOrganizationsMy,
} from './home-locations';
import { OrganizationHomeSection } from './location-section';
import { Widget, WIDGETS_PATH } from './widgets';

type HomeProps = {
  route: {
    /** A link may name a location whose plans are to be offered. */
    params?: { organizationId?: string };
  };
};

/** The first screen of the app: what is next for the member, and the locations. */
export const PageOrganizationsMainWithBackground = withSafeAreaProviders(function LocationsHome(props: HomeProps) {
  return (
    <HomeBackground>
      <PageOrganizationsMain {...props} />
    </HomeBackground>
  );
});

export function PageOrganizationsMain({ route }: HomeProps) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { onBackground } = useHomeColors();
  const networkTitle = useNetworkTitle();
  const { coords } = useLocation();
  const user = useAccount().data?.user;
  const { data: { organizations = [] } = {}, error, isLoading, mutate: loadOrganizations } = useSWROrganizations();
  const { data: { memberships: allMemberships = [], membershipRequests = [] } = {} } = useSWRMembershipsMy();
  const { data: { companies = [] } = {} } = useSWRCompaniesMy();
  const { isRefreshing, refresh } = useRefresh();

  const memberships = getMemberMemberships(allMemberships);
  const listed = useSelectorOrganizationsMy({ memberships, membershipRequests, organizations, coords });
  const joinable = getJoinableOrganizations({ memberships, membershipRequests, organizations });

  usePositionForOrder({ isNeeded: listed.length > 1 });
  usePlansFromLink(route.params);
  useFocusEffect(() => trackMixpanelEvent('Page Viewed', { page: 'Locations' }));
  // Whoever signs out takes the cached locations along, also those that are open to visitors.
  useUserChange(() => void loadOrganizations());

  const logIn: HeaderButtonItem = {
    icon: 'login',
    label: intl.formatMessage({ id: 'odXlk8', defaultMessage: 'Log in' }),
    onPress: () => navigation.navigate('ModalAuthPopup'),
  };
  const requestToJoin = {
    icon: 'group-add',
    label: intl.formatMessage({
      id: 'suite-page-organizations-my-main-no-coworkings-button-request-to-join',
      defaultMessage: 'Request to join',
    }),
    onPress: () =>
      navigation.navigate('ModalOrganizationUserRequestToJoin', { organizations: joinable, userLoggedIn: user }),
  };
  const canRequestToJoin = memberships.length === 0 && membershipRequests.length === 0 && joinable.length > 0;
  const getHeaderButton = () => {
    if (!user) return logIn;
    return canRequestToJoin ? requestToJoin : undefined;
  };
  const headerButton = getHeaderButton();

  const renderSection = ({ item: organization }: { item: Organization }) => {
    const isHere = ({ organizationRef }: { organizationRef?: string }) => organizationRef === organization.id;
    const subscriber = getSubscriber({ companies, memberships: allMemberships, organizationId: organization.id });
    return (
      <OrganizationHomeSection
        organization={organization}
        membership={memberships.find(isHere)}
        membershipRequest={membershipRequests.find(isHere)}
        company={subscriber.company}
        companySubscriptionPending={subscriber.company?.subscriptionPending}
        membershipSubscriptionPending={subscriber.membership?.subscriptionPending}
        isMembershipInNetwork={memberships.length > 0}
        isSubscription={[...allMemberships, ...companies].some(({ subscription }) => subscription)}
        organizationIsActive={isOrganizationActive({ memberships, organization })}
      />
    );
  };

  const colors = { titleColor: onBackground, textColor: onBackground };
  const getBody = () => {
    if (listed.length > 0) {
      return (
        <InfiniteList
          data={listed}
          keyExtractor={({ id }) => id}
          renderItem={renderSection}
          ListHeaderComponent={<Widget />}
          renderScrollComponent={(props) => <PageScrollView {...props} refreshing={isRefreshing} onRefresh={refresh} />}
        />
      );
    }
    if (isLoading || isRefreshing) return <PageBodyLoading styleColor={onBackground} />;
    if (error) {
      const text = { id: 'CEySas', defaultMessage: "Couldn't show locations." };
      return <PageBodyError {...colors} {...getLoadErrorTexts(error, text, intl)} onRetry={() => void loadOrganizations()} />;
    }
    if (!user) {
      return (
        <PageBodyLoginRequired
          {...colors}
          image={<IconFigureHandWave />}
          title={intl.formatMessage({ id: 'FRs6I/', defaultMessage: 'Welcome to {networkTitle}' }, { networkTitle })}
          text={intl.formatMessage({ id: 'GtKvml', defaultMessage: 'Please authenticate to access locations.' })}
        />
      );
    }
    return (
      <PageBodyNoData
        {...colors}
        title={intl.formatMessage({
          id: 'suite-page-organizations-my-main-no-coworkings-title',
          defaultMessage: "Let's get started",
        })}
        text={intl.formatMessage({
          id: 'suite-page-organizations-my-main-no-coworkings',
          defaultMessage: 'To join a location, you need an invitation. Ask an administrator to invite you.',
        })}
        button={canRequestToJoin && <ButtonRound label={requestToJoin.label} onPress={requestToJoin.onPress} />}
      />
    );
  };
  return (
    <>
      <HeaderForPagesBrand
        titleText={intl.formatMessage({ id: 'qGb+T3', defaultMessage: 'Locations' })}
        rightButtons={headerButton && [headerButton]}
      />
      {getBody()}
    </>
  );
}

export function HeaderForPagesBrand(props: ComponentProps<typeof HeaderForPages>) {
  return <HeaderForPages {...props} rightButtonColor={useHomeColors().onBackground} />;
}

export function IconFigureHandWave() {
  return <MaterialIconPrimary name="waving-hand" size={60} />;
}

/** Asks again for what the home shows: all of it when the member pulls, and in two steps on each return. */
function useRefresh() {
  const { cache, mutate } = useRequestCache();
  const [isRefreshing, setIsRefreshing] = useState(false);

  // What is asked for members alone has no key while nobody is signed in, and is left out by itself.
  useReFocusEffect(() => {
    for (const path of [WIDGETS_PATH, ORGANIZATIONS_PATH]) void mutate(path);
    const timer = setTimeout(() => {
      for (const path of [COMPANIES_MY_PATH, MEMBERSHIPS_MY_PATH]) void mutate(path);
    }, 2000);
    return () => clearTimeout(timer);
  });

  const load = async (path: string) => {
    await mutate(path);
    // The cache keeps a failure to itself.
    const failure = cache.get(path)?.error;
    if (failure) throw failure;
  };
  const refresh = async () => {
    setIsRefreshing(true);
    try {
      await Promise.all([BADGES_PATH, MEMBERSHIPS_MY_PATH, WIDGETS_PATH, ORGANIZATIONS_PATH].map(load));
    } catch (failure) {
      console.warn('The locations could not be refreshed:', failure);
    }
    setIsRefreshing(false);
  };
  return { isRefreshing, refresh };
}

/** Asks the device where it is as long as there are locations to put in order. */
function usePositionForOrder({ isNeeded }: { isNeeded: boolean }) {
  const { triggerCurrentPosition } = useLocation();
  const askPosition = useEffectEvent(async (isAllowed: () => Promise<boolean>) => {
    try {
      if (await isAllowed()) triggerCurrentPosition();
    } catch (error) {
      console.warn('Whether the position may be asked for is unknown:', error);
    }
  });
  useEffect(() => {
    if (!isNeeded) return;
    void askPosition(requestPositionPermission);
    return onReturnToForeground(() => void askPosition(hasPositionPermission));
  }, [isNeeded]);
}

/** Offers the plans of the location that a link names, unless a plan there waits to be paid. */
function usePlansFromLink(params: HomeProps['route']['params']) {
  const navigation = useNavigation();
  const organizations = useSWROrganizations();
  const memberships = useSWRMembershipsMy();
  const companies = useSWRCompaniesMy();
  const isLoading =
    [useAccount(), organizations, memberships, companies].some((query) => query.isLoading);

  const offerPlans = useEffectEvent((organizationId: string) => {
    const organization = organizations.data?.organizations.find(({ id }) => id === organizationId);
    const { company, membership } = getSubscriber({
      companies: companies.data?.companies ?? [],
      memberships: memberships.data?.memberships ?? [],
      organizationId,
    });
    if (!organization || !hasSelfSignup(organization)) return;
    if (company?.subscriptionPending || membership?.subscriptionPending) return;
    navigation.navigate('ModalOrganizationPlanSelect', { organization });
  });
  // Not only a new location: each link brings parameters of its own, and the same one may be followed twice.
  useEffect(() => {
    if (!isLoading && params?.organizationId) offerPlans(params.organizationId);
  }, [isLoading, params]);
}
