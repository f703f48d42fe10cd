import { useState, type ReactNode } from 'react';

import { MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { ButtonFull } from '#/components/list-buttons';
import { FlatListWindowScroller } from '#/components/lists';
import { useNavigation, useRoute } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery, type QueryState } from '#/components/page-query';
import { BUTTON_FULL_HEIGHT, BUTTON_FULL_WITH_PHOTO_HEIGHT } from '#/components/row-heights';
import { useOpenSearch } from '#/components/search-modal';
import { TabsWithScene, type TabScene } from '#/components/tabs';
import { isStringTrimmedEmpty } from '#/rules/names';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { MiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRMembershipsByOrganizationId } from '#/shell/queries';

import { getItemsCompanies, getItemsMemberships } from './directory-lists';
import { MemberRow } from './member-row';
import { getCompanyHref } from './paths';
import { useCompanies } from './queries';

type DirectoryParams = { q?: string; tab?: string };

export function PageOrganizationCommunityMain() {
  const intl = useIntl();
  const openSearch = useOpenSearch();
  const { id: organizationId } = useOrganization();
  const { tab } = useRoute<DirectoryParams>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Community' });
  const search = () =>
    openSearch(({ searchValue }) => (
      <PageBodySearchAndroid firstTab={tab} organizationId={organizationId} searchValue={searchValue} />
    ));
  return (
    <LocationPage
      titleText={intl.formatMessage({ id: '4CrCbD', defaultMessage: 'Community' })}
      rightButtons={[{ icon: 'search', onPress: search }]}
    >
      <MiddlewareLoginRequired>
        <PageBodyDefault organizationId={organizationId} />
      </MiddlewareLoginRequired>
    </LocationPage>
  );
}

function PageBodyDefault({ organizationId }: { organizationId: string }) {
  const navigation = useNavigation();
  const { q = '', tab } = useRoute<DirectoryParams>().params;
  return (
    <DirectoryTabs
      organizationId={organizationId}
      searchValue={q}
      selected={tab}
      onChange={(value) => navigation.setParams({ tab: value })}
    />
  );
}

type Search = { organizationId: string; searchValue: string };

function PageBodySearchAndroid({ firstTab, ...search }: Search & { firstTab?: string }) {
  const [tab, setTab] = useState(firstTab);
  return <DirectoryTabs {...search} selected={tab} onChange={setTab} />;
}

function DirectoryTabs({
  selected,
  onChange,
  ...search
}: Search & { selected?: string; onChange: (tab: string) => void }) {
  const intl = useIntl();
  return (
    <TabsWithScene
      items={[
        { title: intl.formatMessage({ id: 'YDMrKK', defaultMessage: 'Users' }), value: 'users' },
        { title: intl.formatMessage({ id: '3IInif', defaultMessage: 'Companies' }), value: 'companies' },
      ]}
      selected={selected || 'users'}
      renderScene={({ item, ...scene }) =>
        item.value === 'users' ? (
          <TabMembers {...search} {...scene} />
        ) : (
          <TabCompanies {...search} {...scene} />
        )
      }
      onChange={({ value }) => onChange(value)}
    />
  );
}

type TabProps = Search & Omit<TabScene, 'item'>;

function TabMembers({ organizationId, searchValue, ...scene }: TabProps) {
  const query = useSWRMembershipsByOrganizationId({ organizationId });
  const memberships = query.data?.memberships ?? NONE;
  return (
    <FlatListWindowScroller
      {...scene}
      {...keyboardBehaviour}
      items={getItemsMemberships({ memberships, searchValue })}
      rowHeight={BUTTON_FULL_WITH_PHOTO_HEIGHT}
      renderRow={({ item }) => (
        <MemberRow
          isAdminMarked
          membership={item}
          organizationId={organizationId}
          description={item.company?.title}
        />
      )}
      ListEmptyComponent={
        <ListEmpty isEmpty={memberships.length === 0} query={query} searchValue={searchValue}>
          <ListEmptyUsers />
        </ListEmpty>
      }
    />
  );
}

function TabCompanies({ organizationId, searchValue, ...scene }: TabProps) {
  const query = useCompanies(organizationId);
  const companies = query.data?.companies ?? NONE;
  const memberships = useSWRMembershipsByOrganizationId({ organizationId }).data?.memberships ?? NONE;
  return (
    <FlatListWindowScroller
      {...scene}
      {...keyboardBehaviour}
      items={getItemsCompanies({ companies, memberships, searchValue })}
      rowHeight={BUTTON_FULL_HEIGHT}
      renderRow={({ item: { id, title } }) => (
        <ButtonFull label={title} href={getCompanyHref(organizationId, id)} />
      )}
      ListEmptyComponent={
        <ListEmpty isEmpty={companies.length === 0} query={query} searchValue={searchValue}>
          <ListEmptyCompanies />
        </ListEmpty>
      }
    />
  );
}

function ListEmpty({
  children,
  isEmpty,
  query,
  searchValue,
}: {
  children: ReactNode;
  /** Empty even without a search. */
  isEmpty: boolean;
  query: QueryState;
  searchValue: string;
}) {
  const intl = useIntl();
  const text = isStringTrimmedEmpty(searchValue) ? (
    children
  ) : (
    <PageBodyNoData text={intl.formatMessage({ id: 'bz4Mm+', defaultMessage: 'Nothing found' })} />
  );
  return isEmpty ? <PageBodyQuery query={query}>{text}</PageBodyQuery> : text;
}

function ListEmptyUsers() {
  const intl = useIntl();
  return (
    <PageBodyNoData
      image={<MaterialIconPrimary name="group" size={60} />}
      title={intl.formatMessage({ id: 'N80Jma', defaultMessage: 'No users' })}
    />
  );
}

function ListEmptyCompanies() {
  const intl = useIntl();
  return (
    <PageBodyNoData
      image={<MaterialIconPrimary name="corporate-fare" size={60} />}
      title={intl.formatMessage({ id: '8gdfXs', defaultMessage: 'No companies' })}
      text={intl.formatMessage({
        id: 'DOlKea',
        defaultMessage: 'Once companies join your community, you can discover them here.',
      })}
    />
  );
}

const keyboardBehaviour = {
  keyboardDismissMode: 'on-drag',
  keyboardShouldPersistTaps: 'handled',
} as const;

// Stable: a new list would be sorted again.
const NONE: never[] = [];
