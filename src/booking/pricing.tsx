import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { BUTTON_FULL_SMALL_HEIGHT } from '#/components/row-heights';
import { PickerSegmented } from '#/components/segmented-buttons';
import { hasMembershipInNetwork } from '#/rules/access';
import type { AppIntl } from '#/rules/intl';
import { getPlanPeriodTranslated } from '#/rules/periods';
import { displayResourceCreditsPrice, displayResourceMoneyPrice, formatDayPasses } from '#/rules/prices';
import type { Organization } from '#/rules/records/locations';
import type { PriceTier, Resource } from '#/rules/records/resources';
import type { RoleType } from '#/rules/records/roles';
import { getResourceRefundThresholdDescription } from '#/rules/refunds';

import {
  displayPlanPrice,
  getPaymentOptions,
  getResourceSortedPlansTiers,
  getRoomBookingAutoReleaseTimeIntervalLabel,
  getRoomBookingCheckInTimeIntervalLabel,
  getTierPeriodLabel,
} from './resource-prices';

export type PricingInputs = { membershipRoleType?: RoleType; organization: Organization; resource: Resource };

export function SectionPricing(props: PricingInputs) {
  const intl = useIntl();
  const { organization, resource } = props;
  // Also for people outside the network: what costs only credits must not read "Free" to them.
  const options = getPaymentOptions({ isInNetwork: true, organization, resource });
  if (Object.values(options).includes(true)) return <SectionPricingOptions {...props} />;
  if (resource.type === 'office') return null;
  return (
    <SectionGroup
      header={intl.formatMessage({ id: '5Wwopw', defaultMessage: 'Pricing' })}
      footer={resource.autoRelease?.enabled ? getCheckInRules(intl, resource) : undefined}
    >
      <ListItemLabelValue
        isPaddingLeftAndroid
        label={intl.formatMessage({ id: 'b1zuN9', defaultMessage: 'Price' })}
        value={intl.formatMessage({ id: 'tf1lIh', defaultMessage: 'Free' })}
      />
    </SectionGroup>
  );
}

export function SectionPricingOptions({ membershipRoleType, organization, resource }: PricingInputs) {
  const intl = useIntl();
  const [chosen, setChosen] = useState<string>();
  const offered = getOfferedPrices({ intl, membershipRoleType, organization, resource });
  const selected = offered.find(({ value }) => value === chosen) ?? offered[0];
  return (
    <SectionGroup
      header={intl.formatMessage({ id: '5Wwopw', defaultMessage: 'Pricing' })}
      footer={
        resource.type === 'office'
          ? undefined
          : getResourceRefundThresholdDescription({ intl, refundThreshold: resource.refundThreshold })
      }
    >
      {selected && offered.length > 1 ? (
        <View style={styles.picker}>
          <PickerSegmented
            items={offered}
            selected={selected.value}
            onChange={setChosen}
            style={styles.segments}
          />
        </View>
      ) : null}
      {selected?.rows.map((row) => (
        <ListItemLabelValue key={row.key} isPaddingLeftAndroid label={row.label} value={row.price} />
      ))}
    </SectionGroup>
  );
}

type PriceRow = { key: string | number; label: string; price: string };

function getOfferedPrices({
  intl,
  membershipRoleType,
  organization,
  resource,
}: PricingInputs & { intl: AppIntl }): { value: string; title: string; rows: PriceRow[] }[] {
  const { currencyCode } = organization;
  const { maximumTime, minimumTime, type } = resource;
  const isInNetwork = hasMembershipInNetwork(membershipRoleType);
  const options = getPaymentOptions({ isInNetwork, organization, resource });

  const getRows = (tiers: PriceTier[] | null | undefined, format: (tier: PriceTier) => string): PriceRow[] =>
    (tiers ?? []).map((tier, index, all) => ({
      key: tier.from,
      label: getTierPeriodLabel({ index, intl, maximumTime, minimumTime, tiers: all }),
      price: format(tier),
    }));
  const moneyRows = options.money
    ? getRows(resource.money?.tiersDiscounted, (tier) =>
        displayResourceMoneyPrice({ currencyCode, intl, tier }),
      )
    : [];
  const planRows = options.plans
    ? getResourceSortedPlansTiers(resource.plans?.tiers ?? []).map((tier) => ({
        key: tier.plan.id,
        label: tier.plan.title ?? '',
        price: displayPlanPrice({ currencyCode, intl, tier, type }),
      }))
    : [];
  return [
    {
      isOffered: options.money || options.plans,
      value: 'money',
      title: intl.formatMessage({ id: 'rMmNYa', defaultMessage: 'Money' }),
      rows: [...moneyRows, ...planRows],
    },
    {
      isOffered: options.credits,
      value: 'credits',
      title: intl.formatMessage({ id: 'wB/wXs', defaultMessage: 'Credits' }),
      rows: getRows(resource.credits?.tiersDiscounted, (tier) => displayResourceCreditsPrice({ intl, tier })),
    },
    {
      isOffered: options.dayPasses,
      value: 'dayPasses',
      title: intl.formatMessage({ id: 'rl+NFo', defaultMessage: 'Day passes' }),
      rows: [
        {
          key: 'day',
          label: getPlanPeriodTranslated(intl, 'day'),
          price: formatDayPasses({ dayPasses: 1, intl }),
        },
      ],
    },
  ].filter(({ isOffered }) => isOffered);
}

function getCheckInRules(intl: AppIntl, { autoRelease, checkIn }: Resource): string {
  return [
    intl.formatMessage({
      id: 'GTPEMt',
      defaultMessage: 'This room requires a check in via the room display at the door.',
    }),
    checkIn?.interval === 'CHECK_IN_INTERVAL_TYPE_ZERO_MINUTES'
      ? intl.formatMessage({ id: 'QIqZSb', defaultMessage: 'Check in starts when booking starts.' })
      : intl.formatMessage(
          { id: 'hgJUNB', defaultMessage: 'Check in starts {interval} before a booking.' },
          { interval: getRoomBookingCheckInTimeIntervalLabel(intl, checkIn?.interval) },
        ),
    intl.formatMessage(
      { id: '34GYwQ', defaultMessage: 'If nobody checks in, bookings auto-cancel after {interval}.' },
      { interval: getRoomBookingAutoReleaseTimeIntervalLabel(intl, autoRelease?.interval) },
    ),
  ].join(' ');
}

const styles = StyleSheet.create({
  picker: { height: BUTTON_FULL_SMALL_HEIGHT, justifyContent: 'center', paddingHorizontal: 16 },
  segments: { width: '100%' },
});
