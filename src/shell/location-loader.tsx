import { createContext, useContext, type ComponentType, type ReactNode } from 'react';
import useSWR from 'swr';

import { ButtonRound } from '#/components/buttons';
import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { withSafeAreaProviders } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { PageBodyError, PageBodyLoading } from '#/components/page-bodies';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';

import { ORGANIZATIONS_PATH } from './queries';
import type { ListAnswer } from './request-cache';
import type { Screen } from './screen';
import { useUserChange } from './user-change';

const OrganizationContext = createContext<Organization | undefined>(undefined);

/** The location of the current screen. Modals get theirs as a parameter instead. */
export function useOrganization(): Organization {
  const organization = useContext(OrganizationContext);
  if (!organization) throw new Error('Only screens of a location have a location to read.');
  return organization;
}

type LocationScreenProps = { route: { params?: { organizationId?: string } } };

export function withMiddlewareOrganizationDefaultLoading<Props extends LocationScreenProps>(
  Screen: ComponentType<Props>,
): ComponentType<Props> {
  return function LocationScreen(props: Props) {
    return (
      <MiddlewareOrganizationLoading organizationId={props.route.params?.organizationId ?? ''}>
        <Screen {...props} />
      </MiddlewareOrganizationLoading>
    );
  };
}

/** Shows a screen of a location once the location is there. */
export function MiddlewareOrganizationLoading({
  children,
  organizationId,
}: {
  children: ReactNode;
  organizationId: string;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { data, error, mutate } = useSWR<{ organization?: Organization }>(
    fillPath('/organizations/v1.0/:organizationId', { organizationId }),
  );
  // Signing out empties the cache under an open screen without asking again.
  useUserChange((userId) => {
    if (!userId) void mutate();
  });

  // The list of all locations, if it happens to be there, has the record until the answer comes.
  const list = useSWR<ListAnswer<'organizations', Organization>>(ORGANIZATIONS_PATH, {
    revalidateOnMount: false,
  });
  const listed = list.data?.organizations?.find(({ id }) => id === organizationId);
  const organization = data ? data.organization : listed;
  if (organization) return <OrganizationContext value={organization}>{children}</OrganizationContext>;

  return (
    <>
      <HeaderForPages />
      {!data && !error ? (
        <PageBodyLoading />
      ) : (
        <PageBodyError
          text={intl.formatMessage({
            id: 'suite-page-error-not-found-description',
            defaultMessage: "We couldn't find the page you were looking for.",
          })}
          button={
            <ButtonRound
              typeAndroid="filled"
              label={intl.formatMessage({
                id: 'components-page-body-error-not-found-action',
                defaultMessage: 'Return',
              })}
              onPress={() => navigation.popToTop()}
            />
          }
        />
      )}
    </>
  );
}

/** A route below a location: its path there, and its screen, which loads at first use. */
export function atLocation(
  path: string,
  getScreen: () => Screen,
): { name: string; getComponent: () => Screen } {
  let wrapped: Screen | undefined;
  return {
    name: `/suite/organizations/:organizationId/${path}`,
    getComponent: () =>
      (wrapped ??= withSafeAreaProviders(
        withMiddlewareOrganizationDefaultLoading(getScreen() as ComponentType<LocationScreenProps>),
      ) as Screen),
  };
}
