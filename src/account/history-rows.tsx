import { memo } from 'react';

import { ProgressiveImageWithRadius4 } from '#/components/images';
import { useIntl } from '#/components/intl';
import { Button3Lines, Button3LinesWithColor } from '#/components/list-buttons';
import { useNavigation } from '#/components/navigation';
import { formatTimeRelativeOrDate } from '#/rules/date-texts';
import { fillPath } from '#/rules/paths';
import { getPaymentPrice, getPaymentPriceDeprecated } from '#/rules/prices';
import { displayResourceLocation, getBookedResourceLabel } from '#/rules/resources';
import { useReplaceItem } from '#/shell/paged-list';

import {
  getTicketsPath,
  type BenefitApplication,
  type Booking,
  type EventTicket,
  type ShopOrder,
} from './records';
import { getBookingStatus, getOrderStatus } from './status';
import { Button3LinesWithStatusColor, ButtonEventUser } from './status-rows';

// The account's histories grow for years: a row is drawn again only for another record.

export const ListButtonBooking = memo(function ListButtonBooking({ item: booking }: { item: Booking }) {
  const intl = useIntl();
  const { billItem, id, organizationRef, paymentType, quantity, resource, transaction } = booking;
  return (
    <Button3LinesWithStatusColor
      {...getBookingStatus(booking, intl)}
      line1Text={getBookedResourceLabel({
        intl,
        seats: quantity,
        title: resource.title,
        type: resource.type,
      })}
      line2Text={displayResourceLocation(resource)}
      value={getPaymentPriceDeprecated({ billItem, intl, paymentType, transaction })}
      renderIconLeft={() => <RowPicture url={resource.coverUrl} />}
      href={fillPath('/suite/organizations/:organizationId/bookings/:bookingId', {
        organizationId: organizationRef,
        bookingId: id,
      })}
    />
  );
});

export const ListButtonTicket = memo(function ListButtonTicket({
  item: ticket,
  userRef,
}: {
  item: EventTicket;
  userRef: string;
}) {
  const intl = useIntl();
  const navigation = useNavigation();
  const replaceItem = useReplaceItem();
  const { deleteDate, event, payment } = ticket;

  // The ticket's modal calls this once it has cancelled the ticket.
  const onEventUserDelete = () =>
    replaceItem(getTicketsPath(userRef), 'tickets', { ...ticket, deleteDate: new Date().toISOString() });
  return (
    <ButtonEventUser
      deleteDate={deleteDate}
      event={event}
      transaction={payment}
      value={getPaymentPrice({ intl, payment })}
      renderIconLeft={() => <RowPicture url={event.media?.[0]?.url} />}
      onPress={() =>
        navigation.navigate('ModalOrganizationEventTicket', { eventUser: ticket, onEventUserDelete })
      }
    />
  );
});

export const ListButtonOrder = memo(function ListButtonOrder({ item: order }: { item: ShopOrder }) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { number, option, payment, product, quantity } = order;
  const { isCanceled, line3Text } = getOrderStatus(order, intl);
  return (
    <Button3LinesWithColor
      line1Text={`#${number} ${product.title}${quantity > 1 ? ` × ${quantity}` : ''}`}
      line2Text={option?.title}
      line3Text={line3Text}
      line3StyleColorIsRed={isCanceled}
      value={getPaymentPrice({ intl, payment })}
      renderIconLeft={() => <RowPicture url={product.media?.[0]?.url} />}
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
      line1Text={`#${number} ${benefit.title}`}
      line3Text={formatTimeRelativeOrDate(intl, createDate)}
      renderIconLeft={() => <RowPicture url={benefit.media?.[0]?.url} />}
      onPress={() => navigation.navigate('ModalOrganizationBenefitApplication', { application })}
    />
  );
});

export function RowPicture({ url }: { url?: string | null }) {
  return <ProgressiveImageWithRadius4 styleAspectRatio={2} styleWidth={100} url={url} />;
}
