import { StyleSheet, View } from 'react-native';

import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { ActionMoreIcon, HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { FlatListWindowScroller } from '#/components/lists';
import { useNavigation } from '#/components/navigation';
import { PageBodyQuery } from '#/components/page-query';
import { ButtonProfile } from '#/components/profile-links';
import { BUTTON_FULL_WITH_PHOTO_HEIGHT } from '#/components/row-heights';
import { useTask } from '#/components/task';
import { getUserLabel } from '#/rules/names';
import type { Company, Membership } from '#/rules/records/memberships';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import {
  sortMembershipsByName,
  useSWRCompanyById,
  useSWRMembershipsByOrganizationId,
  useSWRMembershipTypeMemberInOrganization,
} from '#/shell/queries';
import { PageBodyNoCompany } from '#/shell/record-page';

import { useCompanyInvitations, useCompanyPeople } from './queries';

export function PageOrganizationMembershipCompanyProfile() {
  const intl = useIntl();
  const navigation = useNavigation();
  const { id: organizationId } = useOrganization();
  const { membership } = useSWRMembershipTypeMemberInOrganization({ organizationId });
  const companyId = membership?.companyRef ?? undefined;
  const query = useSWRCompanyById({ companyId });
  const { company } = query;
  useTrackMixpanelPageViewedEvent({ page: 'Membership Company Profile' });

  const invite =
    membership && company
      ? () =>
          navigation.navigate('ModalMembershipCompanyRequestCreate', { company, membership, organizationId })
      : undefined;
  const getBody = () => {
    if (!membership || !companyId) return <PageBodyNoAccess />;
    if (company && invite) {
      return <CompanyPeople key={companyId} company={company} membership={membership} onInvite={invite} />;
    }
    return <PageBodyNoCompany query={query} />;
  };
  return (
    <>
      <HeaderForPages
        titleText={intl.formatMessage({ id: 'members-company', defaultMessage: 'Members' })}
        rightButtons={
          invite && [
            {
              icon: 'person-add-alt',
              label: intl.formatMessage({ id: '/4GN+O', defaultMessage: 'Invite user' }),
              onPress: invite,
            },
          ]
        }
      />
      {getBody()}
    </>
  );
}

function CompanyPeople({
  company,
  membership,
  onInvite,
}: {
  company: Company;
  membership: Membership;
  onInvite: () => void;
}) {
  const intl = useIntl();
  const query = useSWRMembershipsByOrganizationId({ organizationId: membership.organizationRef });
  const isManager = membership.companyPermission === 'USER_TEAM_ADMIN';
  const people = (query.data?.memberships ?? []).filter(({ companyRef }) => companyRef === company.id);
  return (
    <FlatListWindowScroller
      items={sortMembershipsByName(people)}
      keyExtractor={({ id }) => id}
      rowHeight={BUTTON_FULL_WITH_PHOTO_HEIGHT}
      renderRow={({ item }) => <Colleague membership={item} isRemovable={isManager} />}
      ListHeaderComponent={
        query.data ? undefined : (
          <PageBodyQuery query={query} errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }} />
        )
      }
      ListFooterComponent={
        <View style={styles.footer}>
          <SectionInvitations companyId={company.id} />
          <ButtonsRowColumn isPaddingLeftAndroid>
            <ButtonRoundUniversal
              iconLeftNameAndroid="person-add-alt"
              label={intl.formatMessage({ id: '/4GN+O', defaultMessage: 'Invite user' })}
              onPress={onInvite}
            />
          </ButtonsRowColumn>
        </View>
      }
    />
  );
}

function Colleague({ isRemovable, membership }: { isRemovable: boolean; membership: Membership }) {
  const intl = useIntl();
  const { remove } = useCompanyPeople();
  const removal = useTask('The member was not removed from the company:');
  const { companyPermission, user } = membership;
  return (
    <View style={styles.person}>
      <View style={styles.name}>
        <ButtonProfile
          user={user}
          description={
            companyPermission === 'USER_TEAM_ADMIN'
              ? intl.formatMessage({ id: 'KQzcqr', defaultMessage: 'Manager' })
              : undefined
          }
        />
      </View>
      {isRemovable ? (
        <ActionMoreIcon
          isDisabled={removal.isRunning}
          items={[
            {
              label: intl.formatMessage({ id: 'G/yZLu', defaultMessage: 'Remove' }),
              isDestructive: true,
              onPress: () => void removal.run(() => remove(membership)),
            },
          ]}
        />
      ) : null}
    </View>
  );
}

function SectionInvitations({ companyId }: { companyId: string }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const invitations = useCompanyInvitations(companyId);
  if (invitations.length === 0) return null;
  return (
    <SectionGroup header={intl.formatMessage({ id: 'ESlZHv', defaultMessage: 'Pending invitations' })}>
      {invitations.map((membershipRequest) => (
        <ButtonFullWithPhoto
          key={membershipRequest.id}
          {...getUserLabel({ intl, user: membershipRequest.user })}
          onPress={() => navigation.navigate('ModalMembershipCompanyRequestDetails', { membershipRequest })}
        />
      ))}
    </SectionGroup>
  );
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', paddingEnd: 8 },
  name: { flex: 1 },
  footer: { paddingVertical: 16 },
});
