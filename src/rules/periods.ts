import { enumText } from './enum-text.ts';
import type { AppIntl } from './intl.ts';
import { lowerCaseInSentence } from './letter-case.ts';
import { formatCredits, formatDayPasses, formatMoney } from './prices.ts';
import { joinTexts } from './punctuation.ts';
import type { PlanPeriod, SubscriptionPeriod } from './records/plans.ts';

export const PERIOD_PRIORITY: Record<PlanPeriod, number> = {
  day: 1,
  week: 2,
  month: 3,
  threeMonths: 4,
  sixMonths: 5,
  year: 6,
};

const planPeriods: Record<SubscriptionPeriod, PlanPeriod> = {
  DAY: 'day',
  WEEK: 'week',
  MONTH: 'month',
  THREE_MONTHS: 'threeMonths',
  SIX_MONTHS: 'sixMonths',
  YEAR: 'year',
};

const findPlanPeriodText = enumText('getPlanPeriodTranslated', {
  day: { id: 'utils-plans-period-day', defaultMessage: 'Day' },
  week: { id: 'utils-plans-period-week', defaultMessage: 'Week' },
  month: { id: 'utils-plans-period-month', defaultMessage: 'Month' },
  threeMonths: { id: 'utils-plans-period-three-months', defaultMessage: '3 months' },
  sixMonths: { id: 'utils-plans-period-six-months', defaultMessage: '6 months' },
  year: { id: 'utils-plans-period-year', defaultMessage: 'Year' },
});

export function getPlanPeriodTranslated(intl: AppIntl, planPeriod: string | null | undefined): string {
  return (
    findPlanPeriodText(intl, planPeriod) ??
    intl.formatMessage({ id: 'utils-plans-period-unsupported', defaultMessage: 'Unsupported period' })
  );
}

export function convertSubscriptionPeriodToPlanPeriod(
  period: string | null | undefined,
): PlanPeriod | undefined {
  return period != null && Object.hasOwn(planPeriods, period)
    ? planPeriods[period as SubscriptionPeriod]
    : undefined;
}

/** The count that picks the plural form: "every month", "every 3 months". */
export function getPlanPeriodNumber(planPeriod: string | null | undefined): number {
  if (planPeriod === 'threeMonths') return 3;
  return planPeriod === 'sixMonths' ? 6 : 1;
}

export function formatPricePerPlanPeriod({
  intl,
  price,
  planPeriod,
}: {
  intl: AppIntl;
  price: string;
  planPeriod: string | null | undefined;
}): string {
  return price && `${price} / ${lowerCaseInSentence(intl, getPlanPeriodTranslated(intl, planPeriod))}`;
}

type PlanAmenities = {
  credits?: number | null;
  creditsEnabled?: boolean;
  dayPasses?: number | null;
  dayPassesEnabled?: boolean;
  intl: AppIntl;
};

export function getPlanAmenities({
  credits,
  creditsEnabled,
  dayPasses,
  dayPassesEnabled,
  intl,
}: PlanAmenities): string | undefined {
  const amenities = [];
  if (creditsEnabled && credits && credits > 0) amenities.push(`+${formatCredits(credits)}`);
  if (dayPassesEnabled && dayPasses && dayPasses > 0)
    amenities.push(`+${formatDayPasses({ dayPasses, intl })}`);
  return amenities.length > 0 ? joinTexts(intl, amenities) : undefined;
}

export function getPlanPrice({
  currencyCode,
  price,
  ...amenities
}: PlanAmenities & { currencyCode: string | undefined; price: number }): string {
  const { intl } = amenities;
  return joinTexts(intl, [formatMoney(intl, price, currencyCode), getPlanAmenities(amenities)]);
}
