import { StyleSheet, Text, View } from 'react-native';

import { ButtonsUnfinishedPayment, useUnfinishedPayment } from '#/checkout/public';
import {
  ButtonRoundUniversal,
  ButtonsRowColumn,
  TouchableNativeFeedbackMaterial,
} from '#/components/buttons';
import { fontMaterialStyles, useNumberOfLines } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { MaterialCard, SectionGroup } from '#/components/layout';
import { useNavigation } from '#/components/navigation';
import { useTask } from '#/components/task';
import { useThemeNative } from '#/components/theme';
import { getPlanPrice } from '#/rules/periods';
import type { Subscription, SubscriptionPending } from '#/rules/records/plans';
import { getSubscriptionRenewDescription, getSubscriptionTitle } from '#/rules/subscriptions';
import { useNow } from '#/shell/clock';
import { useOrganization } from '#/shell/location-loader';

import { useCancelPending, type Payer } from './queries';

export function SectionSubscription({ payer }: { payer: Payer }) {
  const intl = useIntl();
  const { chargeCardEnabled, planSelfSignupAvailable } = useOrganization();
  const { subscription, subscriptionPending } = payer.record;
  const isOffered = planSelfSignupAvailable && (payer.type === 'company' || chargeCardEnabled);
  if (!subscription && !isOffered) return null;
  const getContent = () => {
    if (subscription) return <ButtonSubscription subscription={subscription} />;
    return subscriptionPending ? (
      <ButtonsPendingPayment payer={payer} subscriptionPending={subscriptionPending} />
    ) : (
      <ButtonSubscribe isBusiness={payer.type === 'company'} />
    );
  };
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'R/6nsx', defaultMessage: 'Subscription' })}
      footer={
        subscriptionPending
          ? intl.formatMessage({
              id: 'LKLO4/',
              defaultMessage:
                'The subscription is pending and will be canceled in 15 minutes if the payment is not completed.',
            })
          : undefined
      }
    >
      {getContent()}
    </SectionGroup>
  );
}

function ButtonSubscription({ subscription }: { subscription: Subscription }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  const { currencyCode } = organization;
  const { credits, dayPasses, items, price } = subscription;
  return (
    <ButtonPlan
      title={getSubscriptionTitle({ intl, items })}
      price={
        price == null
          ? undefined
          : getPlanPrice({ ...organization, currencyCode, credits, dayPasses, intl, price })
      }
      period={getSubscriptionRenewDescription({ intl, subscription }, useNow())}
      onPress={() => navigation.navigate('ModalSubscriptionDetails', { organization, subscription })}
    />
  );
}

function ButtonPlan({
  onPress,
  period,
  price,
  title,
}: {
  onPress: () => void;
  period: string;
  price: string | undefined;
  title: string;
}) {
  const { onBackground, onSurfaceVariant } = useThemeNative();
  const small = fontMaterialStyles.textAppearanceBodySmall;
  const line = useNumberOfLines(1);
  return (
    <MaterialCard style={styles.card}>
      <TouchableNativeFeedbackMaterial useForeground onPress={onPress}>
        <View style={styles.lines}>
          {/* Two lines: the quantity at the end must not be cut off. */}
          <Text
            numberOfLines={2}
            style={[fontMaterialStyles.textAppearanceTitleMedium, { color: onBackground }]}
          >
            {title}
          </Text>
          {price === undefined ? null : (
            <Text numberOfLines={line} style={[small, { color: onBackground }]}>
              {price}
            </Text>
          )}
          <Text numberOfLines={2 * line} style={[small, { color: onSurfaceVariant }]}>
            {period}
          </Text>
          {/* Keeps the card as high as one with a price. */}
          {price === undefined ? <Text style={small}> </Text> : null}
        </View>
      </TouchableNativeFeedbackMaterial>
    </MaterialCard>
  );
}

function ButtonSubscribe({ isBusiness }: { isBusiness: boolean }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const organization = useOrganization();
  return (
    <ButtonsRowColumn isPaddingLeftAndroid>
      <ButtonRoundUniversal
        label={intl.formatMessage({ id: 'gczcC5', defaultMessage: 'Subscribe' })}
        onPress={() =>
          navigation.navigate('ModalOrganizationPlanSelect', {
            organization,
            ...(isBusiness && { planPurchaseAsBusiness: true }),
          })
        }
      />
    </ButtonsRowColumn>
  );
}

function ButtonsPendingPayment({
  payer,
  subscriptionPending,
}: {
  payer: Payer;
  subscriptionPending: SubscriptionPending;
}) {
  const cancel = useCancelPending(payer);
  const { isRunning, run } = useTask('The subscription was not canceled:');
  return (
    <ButtonsUnfinishedPayment
      payment={useUnfinishedPayment({ moves: ['subscriptions'] })}
      request={subscriptionPending.paymentRequest}
      cancellation={{ isRunning, cancel: () => void run(() => cancel(subscriptionPending)) }}
    />
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 16, marginVertical: 4 },
  lines: { minHeight: 88, justifyContent: 'space-between', paddingHorizontal: 16, paddingVertical: 12 },
});
