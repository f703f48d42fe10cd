import type { ReactNode } from 'react';

import { ListItemInput } from '#/components/fields';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemDatePicker, ListItemLabelValue, ListItemSwitch } from '#/components/list-items';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { ProfileNames } from '#/components/profile-names';
import { getDateWithMonthLongConfig, isDateToday } from '#/rules/date-texts';
import { getDateFromDateObject, getDateObject, getDateObjectFromInTimezone } from '#/rules/dates';
import { getExceptionCode } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';
import { formatPricePerPlanPeriod } from '#/rules/periods';
import { formatMoney, getPriceWithTaxes, PAYMENT_TYPE_FREE } from '#/rules/prices';
import type { PlanQuote } from '#/rules/records/checkout';
import { useNow } from '#/shell/clock';

import { BillingIdentity } from './billing-identity';
import { CheckoutPages, PageBodyPurchased } from './pages';
import { SectionCheckoutPayment } from './payment-section';
import type { PlanPurchase } from './plan-purchase';
import { SectionGroupPromoCode } from './promo-code';
import type { Quote } from './quote';

export function PlanPurchasePages({
  purchase,
  children,
  onDone,
}: {
  purchase: PlanPurchase;
  children: ReactNode;
  onDone?: () => void;
}) {
  const intl = useIntl();
  const { checkout, quote, subscribe, validity } = purchase;
  const { answer, isLoading, method } = quote;
  return (
    <CheckoutPages
      checkout={checkout}
      success={
        <PageBodyPurchased
          title={intl.formatMessage({ id: 'aYIUar', defaultMessage: 'Thank you!' })}
          text={intl.formatMessage(
            {
              id: '0C0Vg0',
              defaultMessage: 'Find the details and benefits of your plan on the {membership} page.',
            },
            { membership: intl.formatMessage({ id: 'wxFA74', defaultMessage: 'Membership' }) },
          )}
          onDone={onDone}
        />
      }
    >
      <ModalBodyWithButton
        label={getButtonLabel(intl, quote)}
        isDisabled={!method || !answer?.price || isLoading || !validity.isValid}
        isLoading={checkout.isBuying}
        onPress={subscribe}
      >
        {children}
      </ModalBodyWithButton>
    </CheckoutPages>
  );
}

export function SectionPlanTerms({
  purchase,
  header,
  children,
}: {
  purchase: PlanPurchase;
  header: string;
  children?: ReactNode;
}) {
  const intl = useIntl();
  const now = useNow();
  const { change, isRenewalFixed, isRenewed, organization, values } = purchase;
  const { timezoneId } = organization;
  const notes = [
    isDateToday({ date: values.start, intl, timezoneId }, now)
      ? intl.formatMessage({
          id: 'qwKt+f',
          defaultMessage: 'Your subscription will start immediately upon a successful payment.',
        })
      : intl.formatMessage({
          id: 'PbrosL',
          defaultMessage:
            'Your subscription will start on the selected date, but the payment will be collected immediately.',
        }),
    isRenewed &&
      intl.formatMessage({
        id: 'L3yjW7',
        defaultMessage:
          'Your subscription will automatically renew. You can cancel by contacting an administrator.',
      }),
  ];
  return (
    <SectionGroup headerIsLarge header={header} footer={notes.filter(Boolean).join('\n\n')}>
      <ListItemDatePicker
        iconLeftNameAndroid="access-time"
        label={intl.formatMessage({
          id: 'suite-modal-organization-community-company-plan-assign-period-from',
          defaultMessage: 'Start',
        })}
        date={getDateObjectFromInTimezone({ date: values.start, timezoneId })}
        minimumDate={getDateObjectFromInTimezone({ date: now, timezoneId })}
        maximumDate={getDateObject(9999, 11, 31)}
        onChange={(date) => change({ start: getDateFromDateObject({ date, timezoneId }).getTime() })}
      />
      <ListItemSwitch
        iconLeftNameAndroid="repeat"
        label={intl.formatMessage({ id: 'NRVEF5', defaultMessage: 'Renewal' })}
        isChecked={isRenewed}
        isDisabled={isRenewalFixed}
        onChange={(isOn) => change({ isRenewed: isOn })}
      />
      {children}
    </SectionGroup>
  );
}

export function SectionsPlanBuyer({ purchase }: { purchase: PlanPurchase }) {
  const intl = useIntl();
  const { change, company, membership, validity, values } = purchase;
  const { companyIdentity, companyTitle, isBusiness, personalIdentity } = values;
  const companyName = intl.formatMessage({ id: 'FPGwAt', defaultMessage: 'Company name' });
  return (
    <>
      <SectionGroup>
        <ListItemSwitch
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'VsxW9D', defaultMessage: "I'm purchasing as a business" })}
          isChecked={isBusiness}
          onChange={(isOn) => {
            validity.mark('VALIDATION_FIELD_COMPANY_TITLE', true);
            validity.mark('VALIDATION_FIELD_FIRST_NAME', true);
            change({ isBusiness: isOn });
          }}
        />
      </SectionGroup>
      {isBusiness ? (
        <>
          <SectionGroup>
            {company?.title ? (
              <ListItemLabelValue isPaddingLeftAndroid label={companyName} value={company.title} />
            ) : (
              <ListItemInput
                {...validity.getFieldProps('VALIDATION_FIELD_COMPANY_TITLE', (text) =>
                  change({ companyTitle: text }),
                )}
                isPaddingLeftAndroid
                isRequired
                label={companyName}
                placeholder={companyName}
                value={companyTitle}
                textErrorAndroid={intl.formatMessage(
                  { id: '0SakfF', defaultMessage: 'Type a {label}.' },
                  { label: companyName },
                )}
              />
            )}
          </SectionGroup>
          <BillingIdentity
            key="company"
            value={companyIdentity}
            hasLegacyDetails={Boolean(company?.billingAddress)}
            onChange={(changes) => change({ companyIdentity: { ...companyIdentity, ...changes } })}
          />
        </>
      ) : (
        <>
          <ProfileNames form={purchase} />
          <BillingIdentity
            key="member"
            value={personalIdentity}
            hasLegacyDetails={Boolean(membership?.billingAddress)}
            onChange={(changes) => change({ personalIdentity: { ...personalIdentity, ...changes } })}
          />
        </>
      )}
    </>
  );
}

export function SectionPlanPayment({ purchase }: { purchase: PlanPurchase }) {
  const intl = useIntl();
  const { organization, plan, quote } = purchase;
  const hasConflict = getExceptionCode(quote.error) === 'EXCEPTION_CONFLICT';
  return (
    <>
      <SectionGroupPromoCode quote={quote} />
      <SectionCheckoutPayment
        quote={quote}
        notes={[
          getPlanPriceNote({
            intl,
            answer: quote.answer,
            planPeriod: plan?.period,
            timezoneId: organization.timezoneId,
          }),
        ]}
        errorText={
          hasConflict
            ? intl.formatMessage({
                id: '1Q4QcV',
                defaultMessage:
                  'You already have an active subscription or a pending subscription purchase. Check it on the Membership > Billing page.',
              })
            : undefined
        }
      />
    </>
  );
}

function getPlanPriceNote({
  intl,
  answer,
  planPeriod,
  timezoneId,
}: {
  intl: AppIntl;
  answer: PlanQuote | undefined;
  planPeriod: string | undefined;
  timezoneId: string | undefined;
}): string | undefined {
  const { nextInterval, price, proratedInterval } = answer ?? {};
  if (!price) return undefined;
  const { currencyCode, moneyAmount, taxIsInclusive, taxRate } = price;
  const priceMoney = getPriceWithTaxes({
    intl,
    priceLabel: formatMoney(intl, moneyAmount, currencyCode),
    taxEnabled: taxRate != null,
    taxIsInclusive,
    taxRate,
  });
  if (!proratedInterval) {
    return intl.formatMessage({ id: '27DEAN', defaultMessage: 'The price is {priceMoney}.' }, { priceMoney });
  }
  const dueToday = intl.formatMessage(
    { id: 'W+AU8W', defaultMessage: 'Due today: {price}.' },
    { price: formatMoney(intl, proratedInterval.moneyGrossAmount, currencyCode) },
  );
  if (!nextInterval) return dueToday;
  const later = intl.formatMessage(
    { id: 'XP8txl', defaultMessage: 'Starting {date}: {price}.' },
    {
      date: intl.formatDate(nextInterval.startDate, getDateWithMonthLongConfig(timezoneId)),
      price: formatPricePerPlanPeriod({ intl, price: priceMoney, planPeriod }),
    },
  );
  return `${dueToday} ${later}`;
}

function getButtonLabel(intl: AppIntl, { answer, method }: Quote<PlanQuote>): string {
  if (method?.type === PAYMENT_TYPE_FREE) {
    return intl.formatMessage({ id: 'Rog+yz', defaultMessage: 'Subscribe for free' });
  }
  const price = answer?.price && formatMoney(intl, answer.price.moneyGrossAmount, answer.price.currencyCode);
  return price
    ? intl.formatMessage({ id: 'V1Y9Dp', defaultMessage: 'Subscribe for {price}' }, { price })
    : intl.formatMessage({ id: 'gczcC5', defaultMessage: 'Subscribe' });
}
