import { IconWarningUniversal } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { isMembershipRoleTypeAdminOrMember } from '#/rules/access';
import type { Message } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import { formatCredits, formatMoney } from '#/rules/prices';
import type { Company, Membership } from '#/rules/records/memberships';
import { useIsRoleKnown, useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useSWRCompanyById, useSWRMembershipInOrganization } from '#/shell/queries';

import { hasPrinters } from './printed-pages';

export function PageOrganizationMembershipMain() {
  const intl = useIntl();
  useTrackMixpanelPageViewedEvent({ page: 'Membership' });
  return (
    <LocationPage titleText={intl.formatMessage({ id: 'wxFA74', defaultMessage: 'Membership' })}>
      <PageBody />
    </LocationPage>
  );
}

function PageBody() {
  const { membership } = useSWRMembershipInOrganization({ organizationId: useOrganization().id });
  // Shows that the memberships are loading, or why they failed.
  if (!useIsRoleKnown()) return <PageBodyNoAccess />;
  return (
    <PageBodySections>
      <SectionPersonal membership={membership} />
      {membership ? <SectionCompany membership={membership} /> : null}
    </PageBodySections>
  );
}

function SectionPersonal({ membership }: { membership: Membership | undefined }) {
  const intl = useIntl();
  const organization = useOrganization();
  const isMember = isMembershipRoleTypeAdminOrMember(useRoleType());
  return (
    <SectionGroup
      header={intl.formatMessage({
        id: 'suite-page-organization-membership-main-section-personal-title',
        defaultMessage: 'Personal',
      })}
    >
      <ButtonBilling holder={membership} owner="member" />
      {isMember ? <ButtonsBalance holder={membership} owner="member" /> : null}
      {isMember && hasPrinters(organization) ? (
        <ButtonLink
          icon="print"
          label={{ id: 'R9n6vH', defaultMessage: 'Printing' }}
          path="member/printers"
        />
      ) : null}
    </SectionGroup>
  );
}

function SectionCompany({ membership: { companyPermission, companyRef } }: { membership: Membership }) {
  const intl = useIntl();
  const { company } = useSWRCompanyById({ companyId: companyRef ?? undefined });
  if (!company) return null;
  if (company.subscriptionPending) {
    return (
      <SectionGroup
        header={company.title}
        footer={intl.formatMessage({
          id: 'LKLO4/',
          defaultMessage:
            'The subscription is pending and will be canceled in 15 minutes if the payment is not completed.',
        })}
      >
        <ButtonBilling holder={company} owner="company" />
      </SectionGroup>
    );
  }
  if (company.type !== 'member') return null;
  return (
    <SectionGroup header={company.title}>
      <ButtonLink
        icon="supervisor-account"
        label={{ id: 'members-company', defaultMessage: 'Members' }}
        path="company/profile"
      />
      {companyPermission === 'USER_TEAM_ADMIN' ? <ButtonBilling holder={company} owner="company" /> : null}
      <ButtonsBalance holder={company} owner="company" />
    </SectionGroup>
  );
}

type HolderProps = {
  holder: Company | Membership | undefined;
  owner: 'company' | 'member';
};

function ButtonBilling({ holder, owner }: HolderProps) {
  const intl = useIntl();
  const { currencyCode } = useOrganization();
  return (
    <ButtonLink
      icon="fact-check"
      label={{ id: 'Tbo377', defaultMessage: 'Billing' }}
      path={`${owner}/billing`}
      value={holder && formatMoney(intl, Math.abs(holder.billBalanceToPay ?? 0), currencyCode)}
      isWarning={holder?.billAutoChargeFailed}
    />
  );
}

function ButtonsBalance({ holder, owner }: HolderProps) {
  const { creditsEnabled, dayPassesEnabled } = useOrganization();
  return (
    <>
      {creditsEnabled ? (
        <ButtonLink
          icon="grade"
          label={{ id: 'wB/wXs', defaultMessage: 'Credits' }}
          path={`${owner}/credits`}
          value={holder && formatCredits(holder.creditsBalance ?? 0)}
        />
      ) : null}
      {dayPassesEnabled ? (
        <ButtonLink
          icon="local-activity"
          label={{ id: 'rl+NFo', defaultMessage: 'Day passes' }}
          path={`${owner}/day-passes`}
          value={holder && (holder.dayPassesBalance ?? 0)}
        />
      ) : null}
    </>
  );
}

function ButtonLink({
  icon,
  isWarning = false,
  label,
  path,
  value,
}: {
  icon: string;
  isWarning?: boolean;
  label: Message;
  path: string;
  value?: number | string;
}) {
  const intl = useIntl();
  const { id: organizationId } = useOrganization();
  return (
    <ButtonFull
      isSmallAndroid
      iconLeftNameAndroid={icon}
      label={intl.formatMessage(label)}
      value={value}
      renderIconCustom={isWarning ? ({ size }) => <IconWarningUniversal size={size} /> : undefined}
      href={`${fillPath('/suite/organizations/:organizationId/membership', { organizationId })}/${path}`}
    />
  );
}
