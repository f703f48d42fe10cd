import { useEffect, type ComponentProps, type ReactNode } from 'react';
import { AccessibilityInfo } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { useCloseModal } from '#/components/headers';
import { IconFailureUniversal, IconPendingUniversal, IconSuccessUniversal } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { PageBodyLoading, PageBodyNoData } from '#/components/page-bodies';

import type { Checkout } from './checkout';

export function CheckoutPages({
  checkout: { state, errorMessage, complete },
  success,
  children,
}: {
  checkout: Pick<Checkout<unknown>, 'state' | 'errorMessage' | 'complete'>;
  success: ReactNode;
  children: ReactNode;
}) {
  const intl = useIntl();
  switch (state) {
    case undefined:
      return children;
    case 'success':
      return success;
    case 'started':
      return (
        <PageBodyLoading
          text={intl.formatMessage({ id: '0qCWJh', defaultMessage: 'Payment is processing...' })}
        />
      );
    case 'failure':
      return <PageBodyPaymentFailed errorMessage={errorMessage} />;
    case 'cancel':
      return (
        <PageBodyResult
          image={<IconFailureUniversal />}
          title={intl.formatMessage({ id: 'zruyWu', defaultMessage: 'Payment incomplete' })}
          text={intl.formatMessage({
            id: 'y17Tc0',
            defaultMessage: 'It looks like you left the payment page.',
          })}
          button={
            complete ? (
              <ButtonRound
                typeAndroid="outlined"
                label={intl.formatMessage({ id: 'GlEF22', defaultMessage: 'Complete payment' })}
                onPress={complete}
              />
            ) : (
              <ButtonGoBack />
            )
          }
        />
      );
    default:
      return (
        <PageBodyResult
          image={<IconPendingUniversal />}
          title={
            state === 'pending'
              ? intl.formatMessage({ id: 'k05MTC', defaultMessage: 'Payment pending' })
              : intl.formatMessage({ id: 'wlMyi7', defaultMessage: 'Payment processing' })
          }
          text={intl.formatMessage({
            id: 'Im/ZXC',
            defaultMessage:
              'Your payment information has been successfully accepted, and the transaction is now processing.',
          })}
          button={<ButtonGoBack />}
        />
      );
  }
}

export function PageBodyPurchased({
  title,
  text,
  children,
  onDone,
}: {
  title?: string;
  text: string;
  children?: ReactNode;
  onDone?: () => void;
}) {
  const intl = useIntl();
  const close = useCloseModal();
  return (
    <PageBodyResult
      image={<IconSuccessUniversal />}
      title={title ?? intl.formatMessage({ id: 'SfFHh1', defaultMessage: 'Good job!' })}
      text={text}
      button={
        <>
          <ButtonRound
            label={intl.formatMessage({ id: 'JXdbo8', defaultMessage: 'Done' })}
            onPress={onDone ?? close}
          />
          {children}
        </>
      }
    />
  );
}

export function PageBodyPaymentFailed({
  errorMessage,
  onGoBack,
}: {
  errorMessage: string | undefined;
  onGoBack?: () => void;
}) {
  const intl = useIntl();
  return (
    <PageBodyResult
      image={<IconFailureUniversal />}
      title={intl.formatMessage({ id: 'qV+TFm', defaultMessage: 'Payment failed' })}
      text={
        errorMessage ||
        intl.formatMessage({
          id: 'suite-alerts-errors-internal-error',
          defaultMessage: 'Something went wrong. Try again.',
        })
      }
      button={<ButtonGoBack onPress={onGoBack} />}
    />
  );
}

function ButtonGoBack({ onPress }: { onPress?: () => void }) {
  const intl = useIntl();
  const close = useCloseModal();
  return (
    <ButtonRound
      typeAndroid="outlined"
      label={intl.formatMessage({ id: 'orvpWh', defaultMessage: 'Go back' })}
      onPress={onPress ?? close}
    />
  );
}

/** Announces the result: the pressed button is gone, and with it a screen reader's focus. */
function PageBodyResult({
  title,
  text,
  ...page
}: ComponentProps<typeof PageBodyNoData> & { title: string; text: string }) {
  useEffect(() => AccessibilityInfo.announceForAccessibility(`${title}\n${text}`), [title, text]);
  return <PageBodyNoData {...page} title={title} text={text} />;
}
