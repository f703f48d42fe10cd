import { memo } from 'react';
import { useWindowDimensions } from 'react-native';

import { ProgressiveImageWithRadius4 } from '#/components/images';
import { useIntl } from '#/components/intl';
import { Button3Lines, Button3LinesWithColor } from '#/components/list-buttons';
import { useNavigation } from '#/components/navigation';
import { Button3LinesWithStatusColor, ButtonEventUser } from '#/components/status-rows';
import { formatTimeRelativeOrDate } from '#/rules/date-texts';
import { fillPath } from '#/rules/paths';
import { getPaymentPrice, getPaymentPriceDeprecated } from '#/rules/prices';
import { withQuantity } from '#/rules/punctuation';
import type { BenefitApplication } from '#/rules/records/benefits';
import type { Booking } from '#/rules/records/bookings';
import type { EventTicket } from '#/rules/records/events';
import type { ShopOrder } from '#/rules/records/shop';
import { displayResourceLocation, getBookedResourceLabel } from '#/rules/resources';
import { getBookingStatus, getOrderStatus } from '#/rules/row-status';
import { useNow } from '#/shell/clock';

export const ListButtonBooking = memo(function ListButtonBooking({ item: booking }: { item: Booking }) {
  const intl = useIntl();
  const { billItem, id, organizationRef, paymentType, quantity, resource, transaction } = booking;
  return (
    <Button3LinesWithStatusColor
      {...getBookingStatus(booking, intl, useNow())}
      line1Text={getBookedResourceLabel({
        intl,
        seats: quantity,
        title: resource?.title,
        type: resource?.type,
      })}
      line2Text={displayResourceLocation(resource)}
      value={getPaymentPriceDeprecated({ billItem, intl, paymentType, transaction })}
      renderIconLeft={() => <RowPicture url={resource?.coverUrl} />}
      href={fillPath('/suite/organizations/:organizationId/bookings/:bookingId', {
        organizationId: organizationRef,
        bookingId: id,
      })}
    />
  );
});

export const ListButtonTicket = memo(function ListButtonTicket({ item: ticket }: { item: EventTicket }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { deleteDate, event, payment } = ticket;
  return (
    <ButtonEventUser
      deleteDate={deleteDate}
      event={event}
      now={useNow()}
      transaction={payment}
      value={getPaymentPrice({ intl, payment })}
      renderIconLeft={() => <RowPicture url={event?.media?.[0]?.url} />}
      onPress={() => navigation.navigate('ModalOrganizationEventTicket', { eventUser: ticket })}
    />
  );
});

export const ListButtonOrder = memo(function ListButtonOrder({ item: order }: { item: ShopOrder }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { number, option, payment, product, quantity } = order;
  const { isCanceled, line3Text } = getOrderStatus(order, intl, useNow());
  return (
    <Button3LinesWithColor
      line1Text={withQuantity(`${getNumberText(number)}${product?.title ?? ''}`, quantity)}
      line2Text={option?.title}
      line3Text={line3Text}
      line3StyleColorIsRed={isCanceled}
      value={getPaymentPrice({ intl, payment })}
      renderIconLeft={() => <RowPicture url={product?.media?.[0]?.url} />}
      onPress={() => navigation.navigate('ModalOrganizationShopOrderDetails', { order })}
    />
  );
});

export const ListButtonApplication = memo(function ListButtonApplication({
  item: application,
}: {
  item: BenefitApplication;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { benefit, createDate, number } = application;
  return (
    <Button3Lines
      line1Text={`${getNumberText(number)}${benefit?.title ?? ''}`}
      line3Text={formatTimeRelativeOrDate(intl, createDate, useNow())}
      renderIconLeft={() => <RowPicture url={benefit?.media?.[0]?.url} />}
      onPress={() => navigation.navigate('ModalOrganizationBenefitApplication', { application })}
    />
  );
});

function getNumberText(number: number | string | null | undefined): string {
  return number == null ? '' : `#${number} `;
}

export function RowPicture({ url }: { url?: string | null }) {
  // Enlarged titles and times need the room.
  const width = useWindowDimensions().fontScale > 1 ? 40 : 100;
  return <ProgressiveImageWithRadius4 styleHeight={50} styleWidth={width} url={url} />;
}
