import { useEffect, useEffectEvent, type ComponentProps } from 'react';

import { ButtonRound } from '#/components/buttons';
import { HeaderForPages, type HeaderButtonItem } from '#/components/headers';
import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { useFocusEffect, useNavigation } from '#/components/navigation';
import {
  PageBodyLoadError,
  PageBodyLoading,
  PageBodyLoginRequired,
  PageBodyNoData,
} from '#/components/page-bodies';
import { trackMixpanelEvent } from '#/device/analytics';
import { useNetworkTitle } from '#/shell/queries';

import { useFreshPosition } from './fresh-position';
import { HomeBackground, useHomeColors } from './home-background';
import { ListedLocations } from './home-list';
import { getJoinableOrganizations, getSubscriber, hasSelfSignup } from './home-locations';
import { useHome, type Home } from './home-records';
import { useHomeRefresh } from './queries';

type HomeProps = {
  route: {
    params?: { organizationId?: string };
  };
};

export function PageOrganizationsMainWithBackground(props: HomeProps) {
  return (
    <HomeBackground>
      <PageOrganizationsMain {...props} />
    </HomeBackground>
  );
}

export function PageOrganizationsMain({ route }: HomeProps) {
  const intl = useIntl();
  const home = useHome();
  const joinButton = useJoinButton(home);
  const loginButton = useLoginButton();
  const pull = useHomeRefresh();

  // For sorting by distance.
  useFreshPosition({ isNeeded: home.listed.length > 1 });
  usePlansFromLink(home, route.params);
  useFocusEffect(() => trackMixpanelEvent('Page Viewed', { page: 'Locations' }));

  const headerButton = home.user ? joinButton : loginButton;
  return (
    <>
      <HeaderForPagesBrand
        titleText={intl.formatMessage({ id: 'qGb+T3', defaultMessage: 'Locations' })}
        rightButtons={home.isReady && headerButton ? [headerButton] : undefined}
      />
      {home.isReady && home.listed.length > 0 ? (
        <ListedLocations home={home} pull={pull} />
      ) : (
        <NoLocations home={home} isRefreshing={pull.refreshing} joinButton={joinButton} />
      )}
    </>
  );
}

export function HeaderForPagesBrand(props: ComponentProps<typeof HeaderForPages>) {
  return <HeaderForPages {...props} rightButtonColor={useHomeColors().onBackground} />;
}

export function IconFigureHandWave() {
  return <MaterialIconPrimary name="waving-hand" size={60} />;
}

function NoLocations({
  home,
  isRefreshing,
  joinButton,
}: {
  home: Home;
  isRefreshing: boolean;
  joinButton?: HeaderButtonItem;
}) {
  const intl = useIntl();
  const networkTitle = useNetworkTitle();
  const { onBackground } = useHomeColors();
  const colors = { titleColor: onBackground, textColor: onBackground };

  const [failure] = home.failed;
  if (home.organizationsQuery.isLoading || isRefreshing || (!home.isReady && !failure)) {
    return <PageBodyLoading styleColor={onBackground} />;
  }
  if (failure) {
    return (
      <PageBodyLoadError
        {...colors}
        error={failure.error}
        text={{ id: 'CEySas', defaultMessage: "Couldn't show locations." }}
        onRetry={() => home.failed.forEach(({ retry }) => retry())}
      />
    );
  }
  if (!home.user) {
    return (
      <PageBodyLoginRequired
        {...colors}
        image={<IconFigureHandWave />}
        title={intl.formatMessage(
          { id: 'FRs6I/', defaultMessage: 'Welcome to {networkTitle}' },
          { networkTitle },
        )}
        text={intl.formatMessage({
          id: 'GtKvml',
          defaultMessage: 'Please authenticate to access locations.',
        })}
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
      button={joinButton && <ButtonRound label={joinButton.label} onPress={joinButton.onPress} />}
    />
  );
}

function useLoginButton(): HeaderButtonItem {
  const intl = useIntl();
  const navigation = useNavigation();
  return {
    icon: 'login',
    label: intl.formatMessage({ id: 'odXlk8', defaultMessage: 'Log in' }),
    onPress: () => navigation.navigate('ModalAuthPopup'),
  };
}

function useJoinButton({ areMembershipsKnown, memberships, membershipRequests, organizations }: Home) {
  const intl = useIntl();
  const navigation = useNavigation();
  const joinable = getJoinableOrganizations({ memberships, membershipRequests, organizations });
  const showRequestToJoinButton =
    areMembershipsKnown && memberships.length === 0 && membershipRequests.length === 0 && joinable.length > 0;
  if (!showRequestToJoinButton) return undefined;
  return {
    icon: 'group-add',
    label: intl.formatMessage({
      id: 'suite-page-organizations-my-main-no-coworkings-button-request-to-join',
      defaultMessage: 'Request to join',
    }),
    onPress: () => navigation.navigate('ModalOrganizationUserRequestToJoin', { organizations: joinable }),
  };
}

function usePlansFromLink(home: Home, params: HomeProps['route']['params']) {
  const navigation = useNavigation();
  const isReady = home.arePlansKnown && home.organizationsQuery.data !== undefined;
  const offerPlans = useEffectEvent((organizationId: string) => {
    // After a sign-in this runs again, perhaps below the purchase of a plan.
    if (!navigation.isFocused()) return;
    const organization = home.organizations.find(({ id }) => id === organizationId);
    const { companies, allMemberships: memberships } = home;
    const { company, membership } = getSubscriber({ companies, memberships, organizationId });
    const isPending = company?.subscriptionPending || membership?.subscriptionPending;
    if (!organization || !hasSelfSignup(organization) || isPending) return;
    navigation.navigate('ModalOrganizationPlanSelect', { organization });
  });
  // Each link brings new `params`, so that the same link works again.
  useEffect(() => {
    const { organizationId } = params ?? {};
    // A frame later: while the app starts, the modal would not open.
    if (isReady && organizationId) requestAnimationFrame(() => offerPlans(organizationId));
  }, [isReady, params]);
}
