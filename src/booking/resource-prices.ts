import humanizeDuration from 'humanize-duration';

import { is24HoursInMinutes } from '#/rules/availability';
import { getHumanizeTimeConfig } from '#/rules/date-texts';
import { enumValue } from '#/rules/enum-text';
import type { AppIntl } from '#/rules/intl';
import {
  convertSubscriptionPeriodToPlanPeriod,
  formatPricePerPlanPeriod,
  getPlanPeriodTranslated,
  PERIOD_PRIORITY,
} from '#/rules/periods';
import { displayResourceCreditsPrice, displayResourceMoneyPrice, formatMoney } from '#/rules/prices';
import type { Organization } from '#/rules/records/locations';
import type {
  AutoReleaseInterval,
  CheckInInterval,
  PlanTier,
  PriceTier,
  Resource,
} from '#/rules/records/resources';
import { displaySeatsLabel } from '#/rules/resources';
import { compareTitles } from '#/rules/text-order';

type Priced = Pick<Resource, 'credits' | 'dayPassesEnabled' | 'money' | 'plans' | 'type'>;

export function getPaymentOptions({
  isInNetwork,
  organization: { creditsEnabled, dayPassesEnabled },
  resource,
}: {
  isInNetwork: boolean;
  organization: Pick<Organization, 'creditsEnabled' | 'dayPassesEnabled'>;
  resource: Priced;
}) {
  return {
    money: Boolean(resource.money?.enabled),
    plans: Boolean(resource.plans?.enabled),
    credits: Boolean(isInNetwork && creditsEnabled && resource.credits?.enabled),
    dayPasses: Boolean(isInNetwork && dayPassesEnabled && resource.dayPassesEnabled),
  };
}

/** "0.5☆ • €3.00 / hr • €90.00 / month". Undefined if there is no price, or any option is free. */
export function displayResourcePriceLabel({
  intl,
  organization,
  resource,
  userHasMembershipInNetwork: isInNetwork,
}: {
  intl: AppIntl;
  organization: Pick<Organization, 'creditsEnabled' | 'currencyCode' | 'dayPassesEnabled'>;
  resource: Priced;
  userHasMembershipInNetwork: boolean;
}): string | undefined {
  const { currencyCode } = organization;
  const options = getPaymentOptions({ isInNetwork, organization, resource });
  const money = options.money ? resource.money?.tiersDiscounted?.[0] : undefined;
  const credits = options.credits ? resource.credits?.tiersDiscounted?.[0] : undefined;
  const plans = options.plans ? getResourceSortedPlansTiers(resource.plans?.tiers ?? []) : [];
  if ([money, credits].some((tier) => tier && tier.flatAmount + tier.unitAmount === 0)) return undefined;
  if (plans.some(({ plan }) => Number(plan.price) === 0)) return undefined;

  const prices = [
    credits && displayResourceCreditsPrice({ intl, tier: credits }),
    money && displayResourceMoneyPrice({ currencyCode, intl, tier: money }),
    plans[0] && displayPlanPrice({ currencyCode, intl, tier: plans[0], type: resource.type }),
  ].filter(Boolean);
  if (prices.length > 0) return prices.join(' • ');
  return options.dayPasses ? intl.formatMessage({ id: 'GqqQVq', defaultMessage: 'day pass' }) : undefined;
}

export function displayPlanPrice({
  currencyCode,
  intl,
  tier: { entire, plan },
  type,
}: {
  currencyCode: string | undefined;
  intl: AppIntl;
  tier: PlanTier;
  type: Resource['type'];
}): string {
  const price = formatPricePerPlanPeriod({
    intl,
    price: formatMoney(intl, plan.price, currencyCode),
    planPeriod: convertSubscriptionPeriodToPlanPeriod(plan.period),
  });
  return entire || !price ? price : `${price} / ${displaySeatsLabel({ intl, seats: 1, type })}`;
}

export function getResourceSortedPlansTiers(tiers: PlanTier[]): PlanTier[] {
  const getRank = ({ plan }: PlanTier) => {
    const period = convertSubscriptionPeriodToPlanPeriod(plan.period);
    return period ? PERIOD_PRIORITY[period] : PERIOD_PRIORITY.year + 1;
  };
  return [...tiers].sort(
    (a, b) =>
      Number(Boolean(b.entire)) - Number(Boolean(a.entire)) ||
      getRank(a) - getRank(b) ||
      Number(a.plan.price) - Number(b.plan.price) ||
      compareTitles(a.plan, b.plan),
  );
}

export function getTierPeriodLabel({
  index,
  intl,
  maximumTime,
  minimumTime,
  tiers,
}: {
  index: number;
  intl: AppIntl;
  maximumTime: number;
  minimumTime: number;
  tiers: PriceTier[];
}): string {
  const from = (minutes: number) =>
    intl.formatMessage(
      { id: '85ofij', defaultMessage: 'From {duration}' },
      { duration: formatMinutes(intl, minutes) },
    );
  const second = tiers[1];
  if (second && index === 0) {
    return intl.formatMessage(
      { id: 'IeHVrG', defaultMessage: 'Less than {duration}' },
      { duration: formatMinutes(intl, second.from) },
    );
  }
  if (second) return from(tiers[index]!.from);
  if (is24HoursInMinutes(minimumTime)) return getPlanPeriodTranslated(intl, 'day');
  return maximumTime === minimumTime ? formatMinutes(intl, minimumTime) : from(minimumTime);
}

const findCheckInMinutes = enumValue<number>('getRoomBookingCheckInTimeIntervalLabel', {
  CHECK_IN_INTERVAL_TYPE_ZERO_MINUTES: 0,
  CHECK_IN_INTERVAL_TYPE_FIVE_MINUTES: 5,
  CHECK_IN_INTERVAL_TYPE_TEN_MINUTES: 10,
  CHECK_IN_INTERVAL_TYPE_FIFTEEN_MINUTES: 15,
} satisfies Record<CheckInInterval, number>);

export function getRoomBookingCheckInTimeIntervalLabel(
  intl: AppIntl,
  interval: string | null | undefined,
): string | undefined {
  const minutes = findCheckInMinutes(interval);
  if (minutes === 0) return intl.formatMessage({ id: '450Fty', defaultMessage: 'None' });
  return minutes ? formatMinutes(intl, minutes) : undefined;
}

const findAutoReleaseMinutes = enumValue<number>('getRoomBookingAutoReleaseTimeIntervalLabel', {
  AUTO_RELEASE_INTERVAL_TYPE_FIVE_MINUTES: 5,
  AUTO_RELEASE_INTERVAL_TYPE_TEN_MINUTES: 10,
  AUTO_RELEASE_INTERVAL_TYPE_FIFTEEN_MINUTES: 15,
} satisfies Record<AutoReleaseInterval, number>);

export function getRoomBookingAutoReleaseTimeIntervalLabel(
  intl: AppIntl,
  interval: string | null | undefined,
): string | undefined {
  const minutes = findAutoReleaseMinutes(interval);
  return minutes ? formatMinutes(intl, minutes) : undefined;
}

function formatMinutes(intl: AppIntl, minutes: number): string {
  return humanizeDuration(minutes * 60_000, getHumanizeTimeConfig(intl.locale));
}
