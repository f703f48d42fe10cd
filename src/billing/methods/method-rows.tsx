import { StyleSheet } from 'react-native';

import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { ActionMoreIcon } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ButtonFull } from '#/components/list-buttons';
import type { MenuEntry } from '#/components/menu';
import type { Organization } from '#/rules/records/locations';
import type { PaymentGateway, PaymentMethodSetup, SavedPaymentMethod } from '#/rules/records/payment-methods';

import { PaymentMethodSvg } from './method-pictures';

type MenuProps = {
  entries: MenuEntry[];
  isBusy: boolean;
};

export function ButtonFullSavedPaymentMethod({
  entries,
  isBusy,
  paymentMethod,
}: MenuProps & {
  paymentMethod: SavedPaymentMethod;
}) {
  const intl = useIntl();
  return (
    <ButtonFull
      label={paymentMethod.label}
      value={
        paymentMethod.isDefault ? intl.formatMessage({ id: 'lKv8ex', defaultMessage: 'Default' }) : undefined
      }
      renderIconLeft={({ size }) => <PaymentMethodSvg method={paymentMethod} size={size} />}
      renderIconCustom={() => <ActionMoreIcon items={entries} isDisabled={isBusy} />}
    />
  );
}

export function ButtonFullPaymentMethodSetup({
  entries,
  isBusy,
  onVerify,
  setup,
}: MenuProps & {
  onVerify: () => void;
  setup: PaymentMethodSetup;
}) {
  const intl = useIntl();
  const { isActionRequired, label } = setup;
  return (
    <>
      <ButtonFull
        isLabelWhole
        label={label}
        description={
          isActionRequired
            ? intl.formatMessage({ id: '0F1gfr', defaultMessage: 'Requires verification' })
            : intl.formatMessage({ id: '1Ia8qN', defaultMessage: 'Processing' })
        }
        renderIconLeft={({ size }) => <PaymentMethodSvg method={setup} size={size} />}
        renderIconCustom={() => <ActionMoreIcon items={entries} isDisabled={isBusy} />}
      />
      {/* Beside the label, the button would cut off the digits by which members know their account. */}
      {isActionRequired ? (
        <ButtonsRowColumn isPaddingLeftAndroid style={styles.verify}>
          <ButtonRoundUniversal
            typeAndroid="outlined"
            label={intl.formatMessage({ id: 'q5Xl0M', defaultMessage: 'Verify' })}
            onPress={onVerify}
          />
        </ButtonsRowColumn>
      ) : null}
    </>
  );
}

const gatewaysWithSetup = ['fondy', 'stripe', 'wayforpay'] as const satisfies PaymentGateway[];

export function listSetupGateways(organization: Organization): PaymentGateway[] {
  return gatewaysWithSetup.filter(
    (gateway) => organization[`${gateway}ConnectionStatus`] === 'INTEGRATION_CONNECTION_STATUS_CONNECTED',
  );
}

export function ButtonsRowSetupCreate({
  gateways,
  isLoading,
  onPaymentMethodAdd,
}: {
  gateways: PaymentGateway[];
  isLoading: boolean;
  onPaymentMethodAdd: (gateway: PaymentGateway) => void;
}) {
  const intl = useIntl();
  return (
    <ButtonsRowColumn isPaddingLeftAndroid>
      {gateways.map((gateway) => (
        <ButtonRoundUniversal
          key={gateway}
          iconLeftNameAndroid="add"
          label={intl.formatMessage({ id: '2/2yg+', defaultMessage: 'Add' })}
          isDisabled={isLoading}
          isLoading={isLoading}
          onPress={() => onPaymentMethodAdd(gateway)}
        />
      ))}
    </ButtonsRowColumn>
  );
}

const styles = StyleSheet.create({ verify: { marginBottom: 16 } });
