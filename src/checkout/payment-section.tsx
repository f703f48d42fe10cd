import type { ComponentProps, ReactNode } from 'react';

import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroup, SteadyHeight } from '#/components/layout';
import { getErrorMessage, isRefusal } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';

import { SectionPaymentMethods } from './payment-picker';
import type { Quote } from './quote';

type PaymentProps = Pick<
  ComponentProps<typeof SectionPaymentMethods>,
  'organizationId' | 'footerError' | 'isPaddingLeftAndroid'
> & {
  quote: Quote;
  notes?: (string | undefined)[];
  /** Replaces the reason why no price loaded. Faults of the chosen method belong in `footerError`. */
  errorText?: string;
  /** Chooses the text that shows if there are no payment methods. */
  hasGateway?: boolean;
};

export function SectionCheckoutPayment({
  children,
  ...props
}: PaymentProps & {
  /** Hidden while a price loads. */
  children?: ReactNode;
}) {
  const { isLoading, promocode } = props.quote;
  return (
    // Not with a promo code: the shorter page brings its field into view, which tells whether the code was refused.
    <SteadyHeight isLoading={isLoading && !promocode.text}>
      <PaymentContent {...props} />
      {isLoading ? null : children}
    </SteadyHeight>
  );
}

function PaymentContent({
  quote: { answer, error, isLoading, method, paymentMethods, pickMethod, retry },
  notes = [],
  errorText,
  footerError,
  hasGateway = false,
  isPaddingLeftAndroid = true,
  ...picker
}: PaymentProps) {
  const intl = useIntl();
  const header = intl.formatMessage({ id: 'NmK6zy', defaultMessage: 'Payment' });
  const state = { header, footerError, isPaddingLeftAndroid };
  if (isLoading) return <SectionGroup {...state} isLoading />;
  if (error) {
    return (
      <SectionGroup {...state} footer={errorText ?? getErrorMessage(error, intl)}>
        {isRefusal(error) ? null : (
          <ButtonsRowColumn isPaddingLeftAndroid={isPaddingLeftAndroid}>
            <ButtonRoundUniversal
              label={intl.formatMessage({ id: '62nsdy', defaultMessage: 'Retry' })}
              onPress={retry}
            />
          </ButtonsRowColumn>
        )}
      </SectionGroup>
    );
  }
  if (!answer) return null;
  if (paymentMethods.length === 0) {
    return <SectionGroup {...state} footer={getNoMethodsText(intl, hasGateway)} />;
  }
  if (paymentMethods.length === 1 && paymentMethods[0]?.type === 'PAYMENT_TYPE_FREE') return null;
  const savedNote =
    method?.isSavable &&
    intl.formatMessage(
      {
        id: '6QlOh+',
        defaultMessage:
          'The payment method will be saved for quick payments. Manage it on the {payments} page.',
      },
      { payments: intl.formatMessage({ id: 'Tbo377', defaultMessage: 'Billing' }) },
    );
  return (
    <SectionPaymentMethods
      {...picker}
      isPaddingLeftAndroid={isPaddingLeftAndroid}
      paymentMethods={paymentMethods}
      paymentMethodSelected={method}
      footer={[...notes, savedNote].filter(Boolean).join('\n\n')}
      footerError={footerError}
      onPaymentMethodSelectedChange={pickMethod}
    />
  );
}

function getNoMethodsText(intl: AppIntl, hasGateway: boolean): string {
  const texts = hasGateway
    ? [
        intl.formatMessage({ id: 'lF9u9A', defaultMessage: 'No payment methods are available.' }),
        intl.formatMessage({
          id: 'hgHLvN',
          defaultMessage: 'Please contact an administrator to arrange payment.',
        }),
      ]
    : [
        intl.formatMessage({
          id: 'Ej8HUy',
          defaultMessage: 'Payments are not available because no payment gateway is connected.',
        }),
        intl.formatMessage({
          id: 'a2AcGY',
          defaultMessage: 'Please contact an administrator for alternative ways to pay.',
        }),
      ];
  return texts.join(' ');
}
