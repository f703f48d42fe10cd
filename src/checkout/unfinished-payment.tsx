import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { TextWrapper } from '#/components/layout';
import { TextUniversalSubhead } from '#/components/texts';
import { alertSuccess } from '#/device/alerts';
import { logGAPurchaseEvent } from '#/device/analytics';
import type { Message } from '#/rules/intl';
import type { Moved } from '#/shell/families';

import { usePayment } from './payment';
import { removePurchaseMark } from './purchase-mark';

type Request = { url?: string | null; amount?: number; currencyCode?: string };

export type UnfinishedPayment = ReturnType<typeof useUnfinishedPayment>;

export function useUnfinishedPayment({
  moves,
  onPaid,
  onDeclined,
  paidText,
}: {
  moves: Moved[];
  onPaid?: () => void;
  onDeclined?: () => void;
  paidText?: Message;
}) {
  const intl = useIntl();
  const { clear, errorMessage, open, state } = usePayment(moves);
  return {
    isOpen: state === 'started',
    /** Accepted by the gateway, but not charged yet: must not be paid again. */
    isProcessing: state === 'pending' || state === 'processing',
    isPaid: state === 'success',
    isDeclined: state === 'failure',
    errorMessage,
    clear,
    complete: ({ amount, currencyCode, url }: Request) =>
      open({
        path: url,
        onResult(newState) {
          if (newState !== 'cancel') removePurchaseMark(url);
          if (newState === 'failure') onDeclined?.();
          if (newState !== 'success') return;
          if (amount !== undefined) {
            void logGAPurchaseEvent({ currency: currencyCode, items: [], value: amount });
          }
          if (paidText) alertSuccess({ text: intl.formatMessage(paidText) });
          onPaid?.();
        },
      }),
  };
}

export function ButtonsUnfinishedPayment({
  cancellation,
  isPaddingLeftAndroid = true,
  payment,
  request,
}: {
  cancellation?: { isRunning: boolean; cancel: () => void };
  isPaddingLeftAndroid?: boolean;
  payment: UnfinishedPayment;
  request: Request | null | undefined;
}) {
  const intl = useIntl();
  // The refetched record will show the payment.
  if (payment.isPaid) return null;
  const isBusy = payment.isOpen || cancellation?.isRunning;
  return (
    <>
      {payment.isProcessing ? <PaymentProcessing isPaddingLeftAndroid={isPaddingLeftAndroid} /> : null}
      <ButtonsRowColumn isPaddingLeftAndroid={isPaddingLeftAndroid}>
        {payment.isProcessing ? null : (
          <ButtonRoundUniversal
            label={intl.formatMessage({ id: 'GlEF22', defaultMessage: 'Complete payment' })}
            isDisabled={isBusy}
            isLoading={payment.isOpen}
            onPress={() => payment.complete(request ?? {})}
          />
        )}
        {cancellation ? (
          <ButtonRoundUniversal
            isDestructive
            typeAndroid="text"
            label={intl.formatMessage({ id: '7fbBqG', defaultMessage: 'Cancel payment' })}
            isDisabled={isBusy}
            isLoading={cancellation.isRunning}
            onPress={cancellation.cancel}
          />
        ) : null}
      </ButtonsRowColumn>
    </>
  );
}

export function PaymentProcessing({ isPaddingLeftAndroid }: { isPaddingLeftAndroid?: boolean }) {
  const intl = useIntl();
  return (
    <TextWrapper isPaddingLeftAndroid={isPaddingLeftAndroid}>
      <TextUniversalSubhead>
        {intl.formatMessage({
          id: 'Im/ZXC',
          defaultMessage:
            'Your payment information has been successfully accepted, and the transaction is now processing.',
        })}
      </TextUniversalSubhead>
    </TextWrapper>
  );
}
