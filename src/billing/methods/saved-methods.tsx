import { ButtonFullReceipt } from '#/billing/invoice-rows';
import { usePayment } from '#/checkout/public';
import { askToConfirm } from '#/components/confirmation';
import { ActionMoreIcon } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFull, type ButtonFullProps } from '#/components/list-buttons';
import { useNavigation } from '#/components/navigation';
import { useTask } from '#/components/task';
import { alertConfirmation, alertError, alertSuccess } from '#/device/alerts';
import { getAlertErrorOptions } from '#/rules/exceptions';
import type { Company } from '#/rules/records/memberships';
import type { PaymentGateway, SavedPaymentMethod } from '#/rules/records/payment-methods';
import { useOrganization } from '#/shell/location-loader';

import {
  ButtonFullPaymentMethodSetup,
  ButtonFullSavedPaymentMethod,
  ButtonsRowSetupCreate,
  listSetupGateways,
} from './method-rows';
import { listInvoicePurposes } from './purposes';
import { usePaymentMethods, type MethodsOwner } from './queries';

export function SectionSavedPaymentMethods({ company, owner }: { company?: Company; owner: MethodsOwner }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const list = usePaymentMethods(owner);
  const { error, isLoading, methods, setups } = list;
  const { add, isAdding, verify } = useMethodSetup(list);
  const { isRunning, run } = useTask('The payment method was not changed:', {
    EXCEPTION_PAYMENT_METHOD_IS_IN_USE: {
      id: '9PPI+t',
      defaultMessage:
        'The payment method is in use by a subscription. To delete it, add a new payment method and set it as default.',
    },
  });
  const gateways = listSetupGateways(organization);
  const hasMethods = methods.length > 0 || setups.length > 0;
  const hasInvoice = Boolean(company && isInvoiceDue(company, organization.chargeCardEnabled));
  if (!hasInvoice && !hasMethods && !error && !isLoading && gateways.length === 0) return null;

  const getDeleteEntry = (title: string, remove: () => Promise<void>) => ({
    label: intl.formatMessage({ id: 'K3r6DQ', defaultMessage: 'Delete' }),
    isDestructive: true,
    onPress: () =>
      askToConfirm({
        intl,
        title: intl.formatMessage({ id: '9UM9/8', defaultMessage: 'Delete {title}' }, { title }),
        text: intl.formatMessage(
          {
            id: 'gaigEs',
            defaultMessage:
              'The payment method will be deleted from {locationTitle} and will be no longer available for quick or automatic payments.',
          },
          { locationTitle: organization.title },
        ),
        onConfirm: () => void run(remove),
      }),
  });

  const getEntries = (paymentMethod: SavedPaymentMethod) => [
    ...(paymentMethod.isDefault
      ? []
      : [
          {
            label: intl.formatMessage({ id: 'z+Zrln', defaultMessage: 'Set as default' }),
            onPress: () => void run(() => list.setDefault(paymentMethod)),
          },
        ]),
    ...(company && paymentMethod.type === 'card'
      ? [
          {
            label: intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' }),
            onPress: () =>
              navigation.navigate('ModalPaymentMethodEdit', {
                paymentMethod,
                pageCloseBeforeCallback: (saved) => list.showChanged(saved.paymentMethod),
              }),
          },
        ]
      : []),
    getDeleteEntry(paymentMethod.label, () => list.removeMethod(paymentMethod)),
  ];

  const getFooter = () => {
    if (error) {
      return intl.formatMessage({
        id: 'ZkVcyh',
        defaultMessage: "Couldn't fetch payment methods. Check internet connection.",
      });
    }
    if (!hasMethods) return undefined;
    return [
      intl.formatMessage({
        id: 'fNU3QI',
        defaultMessage: 'The default payment method is used for automatic invoice charges by subscription.',
      }),
      intl.formatMessage({
        id: 'f0A2zT',
        defaultMessage:
          'To set a payment method as default, click ••• next to it and choose "Set as default".',
      }),
    ].join(' ');
  };

  return (
    <SectionGroup
      header={intl.formatMessage({ id: '9k5qQl', defaultMessage: 'Payment methods' })}
      isLoading={isLoading}
      footer={getFooter()}
    >
      {company ? <CompanyMeans company={company} hasInvoice={hasInvoice} /> : null}
      {methods.map((paymentMethod) => (
        <ButtonFullSavedPaymentMethod
          key={paymentMethod.id}
          paymentMethod={paymentMethod}
          isBusy={isRunning}
          entries={getEntries(paymentMethod)}
        />
      ))}
      {setups.map((setup) => (
        <ButtonFullPaymentMethodSetup
          key={setup.id}
          setup={setup}
          isBusy={isRunning}
          entries={
            setup.pgType === 'stripe' ? [getDeleteEntry(setup.label, () => list.removeSetup(setup))] : []
          }
          onVerify={() => verify(setup.url)}
        />
      ))}
      {gateways.length > 0 ? (
        <ButtonsRowSetupCreate gateways={gateways} isLoading={isAdding} onPaymentMethodAdd={add} />
      ) : null}
    </SectionGroup>
  );
}

function useMethodSetup(list: ReturnType<typeof usePaymentMethods>) {
  const intl = useIntl();
  const payment = usePayment();
  const adding = useTask('The payment method was not added:');
  const changing = useTask('The payment method was not made the default:');

  const offerDefault = async (knownIds: string[]) => {
    // The gateway tells the platform about the new method a moment later.
    await new Promise((resolve) => setTimeout(resolve, 1000));
    const methods = await list.refetch();
    const added = methods.find(({ id }) => !knownIds.includes(id));
    if (!added || methods.some(({ isDefault }) => isDefault)) return;
    alertConfirmation({
      title: intl.formatMessage({ id: '7Dl5N0', defaultMessage: 'Set payment method as default' }),
      text: intl.formatMessage(
        {
          id: 'S9IgH2',
          defaultMessage:
            'Would you like to set {paymentMethod} as a default payment method for quick and automatic payments?',
        },
        { paymentMethod: added.label },
      ),
      buttonNoLabel: intl.formatMessage({ id: 'oUWADl', defaultMessage: 'No' }),
      buttonYesLabel: intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' }),
      onButtonYesPress: () => void changing.run(() => list.setDefault(added)),
    });
  };

  const openPage = (path: string | null | undefined) => {
    const knownIds = list.methods.map(({ id }) => id);
    payment.open({
      path,
      onResult(status) {
        if (status === 'failure') alertError(getAlertErrorOptions(undefined, intl));
        if (status !== 'success') return;
        alertSuccess({
          text: intl.formatMessage({
            id: 'wMzh0M',
            defaultMessage: 'Success. The payment method will appear momentarily.',
          }),
        });
        offerDefault(knownIds).catch((error: unknown) => {
          console.warn('The payment methods were not refreshed:', error);
        });
      },
    });
  };

  return {
    isAdding: adding.isRunning,
    add: (gateway: PaymentGateway) => void adding.run(async () => openPage(await list.createSetup(gateway))),
    verify: openPage,
  };
}

function CompanyMeans({ company, hasInvoice }: { company: Company; hasInvoice: boolean }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { creditsEnabled, dayPassesEnabled } = useOrganization();
  const getRow = (openModal: () => void): ButtonFullProps => ({
    renderIconCustom: () => (
      <ActionMoreIcon
        items={[{ label: intl.formatMessage({ id: 'wEQDC6', defaultMessage: 'Edit' }), onPress: openModal }]}
      />
    ),
  });
  return (
    <>
      {dayPassesEnabled && company.subscription ? (
        <ButtonFull
          {...getRow(() => navigation.navigate('ModalPaymentMethodCompanyDayPassesEdit', { company }))}
          iconLeftNameAndroid="local-activity"
          label={intl.formatMessage({ id: 'd9lFN2', defaultMessage: 'Company day passes' })}
        />
      ) : null}
      {creditsEnabled ? (
        <ButtonFull
          {...getRow(() => navigation.navigate('ModalPaymentMethodCompanyCreditsEdit', { company }))}
          iconLeftNameAndroid="grade"
          label={intl.formatMessage({ id: '6MJW+7', defaultMessage: 'Company credits' })}
        />
      ) : null}
      {hasInvoice ? (
        <ButtonFullReceipt
          {...getRow(() => navigation.navigate('ModalPaymentMethodCompanyInvoiceEdit', { company }))}
          label={intl.formatMessage({ id: 'PyFyD8', defaultMessage: 'Company invoice' })}
        />
      ) : null}
    </>
  );
}

function isInvoiceDue(company: Company, isInvoicingOn: boolean | undefined): boolean {
  return Boolean(isInvoicingOn) && listInvoicePurposes(company).length > 0;
}
