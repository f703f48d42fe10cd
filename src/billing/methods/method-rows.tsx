import { StyleSheet } from 'react-native';

import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { ActionMoreIcon } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ButtonFull } from '#/components/list-buttons';
import { MenuAnchor, type MenuEntry } from '#/components/menu';
import type { Organization } from '#/rules/records/locations';
import type { PaymentGateway, PaymentMethodSetup, SavedPaymentMethod } from '#/rules/records/payment-methods';

import { PaymentMethodSvg } from './method-pictures';

type MenuProps = {
  entries: MenuEntry[];
  /** A change is on its way: another one would have to wait. */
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

/** One that the member has to confirm, or that the gateway is still busy with. */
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
      {/* Beside the label it would cut off the digits by which members know their account. */}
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

const gatewaysWithSetup = { fondy: 'Fondy', stripe: 'Stripe', wayforpay: 'WayForPay' };

type GatewayWithSetup = keyof typeof gatewaysWithSetup;

/** Those with which the location is connected, and which save new methods. */
export function listSetupGateways(organization: Organization): GatewayWithSetup[] {
  return (Object.keys(gatewaysWithSetup) as GatewayWithSetup[]).filter(
    (gateway) => organization[`${gateway}ConnectionStatus`] === 'INTEGRATION_CONNECTION_STATUS_CONNECTED',
  );
}

/** Where there are several gateways, the member chooses one. */
export function ButtonsRowSetupCreate({
  gateways,
  isLoading,
  onPaymentMethodAdd,
}: {
  gateways: GatewayWithSetup[];
  isLoading: boolean;
  onPaymentMethodAdd: (gateway: PaymentGateway) => void;
}) {
  const intl = useIntl();
  const entries = gateways.map((gateway) => ({
    label: gatewaysWithSetup[gateway],
    onPress: () => onPaymentMethodAdd(gateway),
  }));
  return (
    <ButtonsRowColumn isPaddingLeftAndroid>
      <MenuAnchor entries={entries}>
        {(openMenu) => (
          <ButtonRoundUniversal
            typeAndroid="filled-tonal"
            iconLeftNameAndroid="add"
            label={intl.formatMessage({ id: '2/2yg+', defaultMessage: 'Add' })}
            isDisabled={isLoading}
            isLoading={isLoading}
            onPress={entries.length > 1 ? openMenu : entries[0]?.onPress}
          />
        )}
      </MenuAnchor>
    </ButtonsRowColumn>
  );
}

// Belongs to the row above it, not to the button below.
const styles = StyleSheet.create({ verify: { marginBottom: 16 } });
