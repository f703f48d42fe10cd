import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { HeaderForPages, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionGroup, ViewStickyBottom } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { useNavigation, useRoute } from '#/components/navigation';
import { SectionDescription } from '#/components/rich-text/description';
import { shareLink } from '#/device/share';
import { isConnectionError } from '#/rules/exceptions';
import { lowerCaseInSentence } from '#/rules/letter-case';
import { fillPath } from '#/rules/paths';
import { getPlanPeriodNumber, getPlanPeriodTranslated } from '#/rules/periods';
import { getPlanCommitment, getPlanPriceWithTaxes } from '#/rules/plans';
import { pluralText, type PluralMessages } from '#/rules/plurals';
import { formatCredits } from '#/rules/prices';
import type { Plan } from '#/rules/records/plans';
import { getPlanTitle } from '#/rules/subscriptions';
import { useOrganization } from '#/shell/location-loader';
import { useMemberAction } from '#/shell/member-action';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useNetworkDomain } from '#/shell/queries';
import { PageBodyNotFound, PageBodyRecord } from '#/shell/record-page';

import { SectionDiscounts } from './discounts';
import { usePlan } from './queries';

export function PageOrganizationMembershipPlan() {
  const intl = useIntl();
  useTrackMixpanelPageViewedEvent({ page: 'Membership Plan' });
  const domain = useNetworkDomain();
  const { id: organizationId } = useOrganization();
  const { planId } = useRoute<{ planId: string }>().params;
  const query = usePlan({ organizationId, planId });
  const isOffered = query.record?.selfSignup?.enabled;
  const path = '/suite/organizations/:organizationId/membership/plans/:planId';
  const share = () =>
    shareLink({
      properties: { organizationId, planId },
      url: domain + fillPath(path, { organizationId, planId }),
    });
  return (
    <>
      <HeaderForPages
        titleText={query.record ? getPlanTitle(intl, query.record.title) : ''}
        rightButtons={isOffered ? [{ icon: 'share', onPress: share }] : undefined}
      />
      <PageBodyRecord
        query={query}
        errorText={
          // With an `errorText`, a refusal would no longer count as not found.
          isConnectionError(query.error)
            ? { id: 'ENPJa1', defaultMessage: "Couldn't show plans." }
            : undefined
        }
        notFoundText={{ id: '8OEhAG', defaultMessage: 'The plan does not exist or was deleted.' }}
      >
        {(plan) =>
          isOffered ? (
            <PageBodyPlan plan={plan} />
          ) : (
            <PageBodyNotFound
              text={{ id: 'unYA6M', defaultMessage: 'The plan is not available for sign-up.' }}
            />
          )
        }
      </PageBodyRecord>
    </>
  );
}

type PlanProps = { plan: Plan };

function PageBodyPlan({ plan }: PlanProps) {
  const intl = useIntl();
  const { chargeCardEnabled } = useOrganization();
  return (
    <>
      <PageBodySections>
        <SectionDescription
          locale={plan.locale}
          markdown={plan.description}
          translationPath={fillPath('/plans/v1.0/:id/translation', { id: plan.id })}
        />
        <SectionCredits plan={plan} />
        <SectionDayPasses plan={plan} />
        <SectionDiscounts
          discounts={plan.discounts}
          footer={intl.formatMessage({
            id: '6H8Iq3',
            defaultMessage:
              'By subscribing to this plan, you will be eligible for the discounts mentioned above.',
          })}
        />
        <SectionPricing plan={plan} />
      </PageBodySections>
      {chargeCardEnabled ? <BarSubscribe plan={plan} /> : null}
    </>
  );
}

function SectionCredits({ plan: { credits, period } }: PlanProps) {
  const intl = useIntl();
  const { creditsEnabled } = useOrganization();
  const getPeriodText = usePeriodText(period);
  if (!creditsEnabled || !credits || credits < 0) return null;
  const notes = [
    getPeriodText({
      one: {
        id: 'every-period-you-will-receive-credits-one',
        defaultMessage:
          'Every {period}, you will receive credits that can be used to pay for some of our products and services.',
      },
      other: {
        id: 'every-period-you-will-receive-credits-other',
        defaultMessage:
          'Every {period}, you will receive credits that can be used to pay for some of our products and services.',
      },
    }),
    intl.formatMessage({
      id: 'EPP+VF',
      defaultMessage:
        'These credits expire if unused and are renewed at the beginning of each new subscription period.',
    }),
  ];
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'wB/wXs', defaultMessage: 'Credits' })}
      footer={notes.join(' ')}
    >
      <ListItemLabelValue
        iconLeftNameAndroid="grade"
        label={intl.formatMessage({ id: 'elsxfV', defaultMessage: 'Expiring credits' })}
        value={formatCredits(credits)}
      />
    </SectionGroup>
  );
}

function SectionDayPasses({ plan: { dayPasses, period } }: PlanProps) {
  const intl = useIntl();
  const { dayPassesEnabled } = useOrganization();
  const getPeriodText = usePeriodText(period);
  if (!dayPassesEnabled || !dayPasses || dayPasses < 0) return null;
  const notes = [
    getPeriodText({
      one: {
        id: 'every-period-you-will-receive-day-passes-one',
        defaultMessage: 'Every {period}, you will receive day passes that can be used to book desks.',
      },
      other: {
        id: 'every-period-you-will-receive-day-passes-other',
        defaultMessage: 'Every {period}, you will receive day passes that can be used to book desks.',
      },
    }),
    intl.formatMessage({
      id: 'DfsVgK',
      defaultMessage:
        'These day passes expire if unused and are renewed at the beginning of each new subscription period.',
    }),
  ];
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'rl+NFo', defaultMessage: 'Day passes' })}
      footer={notes.join(' ')}
    >
      <ListItemLabelValue
        iconLeftNameAndroid="local-activity"
        label={intl.formatMessage({ id: 'HcGv+s', defaultMessage: 'Expiring day passes' })}
        value={dayPasses}
      />
    </SectionGroup>
  );
}

function usePeriodText(planPeriod: string) {
  const intl = useIntl();
  return (messages: PluralMessages) =>
    pluralText(intl, getPlanPeriodNumber(planPeriod), messages, {
      period: lowerCaseInSentence(intl, getPlanPeriodTranslated(intl, planPeriod)),
    });
}

function SectionPricing({ plan }: PlanProps) {
  const intl = useIntl();
  const organization = useOrganization();
  const cycles = getPlanCommitment(intl, plan);
  return (
    <SectionGroup
      header={intl.formatMessage({ id: '5Wwopw', defaultMessage: 'Pricing' })}
      footer={
        cycles &&
        intl.formatMessage(
          { id: 'LbpJjb', defaultMessage: 'This plan requires a minimum commitment of {cycles}.' },
          { cycles },
        )
      }
    >
      <ListItemLabelValue
        iconLeftNameAndroid="payment"
        label={intl.formatMessage({ id: 'b1zuN9', defaultMessage: 'Price' })}
        value={getPlanPriceWithTaxes({ intl, organization, plan })}
        valueNumberOfLines={2}
      />
    </SectionGroup>
  );
}

function BarSubscribe({ plan }: PlanProps) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const { planPurchaseAsBusiness } = useRoute<{ planPurchaseAsBusiness?: string }>().params;
  const closePage = useCloseModal();
  const subscribe = useMemberAction(() =>
    navigation.navigate('ModalSubscriptionPurchase', {
      organization,
      plan,
      planPurchaseAsBusiness: planPurchaseAsBusiness === 'true',
      onSuccess: closePage,
    }),
  );
  return (
    <ViewStickyBottom>
      <ButtonBigWrapperWithPadding8>
        <ButtonBigPrimary
          label={intl.formatMessage({ id: 'gczcC5', defaultMessage: 'Subscribe' })}
          isLoading={subscribe.isWaiting}
          onPress={() => subscribe()}
        />
      </ButtonBigWrapperWithPadding8>
    </ViewStickyBottom>
  );
}
