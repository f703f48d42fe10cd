import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { fontMedium } from '#/components/fonts';
import { Message, useIntl } from '#/components/intl';
import { Button3Lines } from '#/components/list-buttons';
import { useNavigation } from '#/components/navigation';
import { usePress, type Pressing } from '#/components/press';
import { Button3LinesWithStatusColor, ButtonEventUser } from '#/components/status-rows';
import { fixedColors } from '#/components/theme';
import { Touchable } from '#/components/touchable';
import { capitalizeFirstLetter, formatDateTimeRelative } from '#/rules/date-texts';
import { fillPath } from '#/rules/paths';
import { formatMoney } from '#/rules/prices';
import { displayResourceLocation, getBookedResourceLabel } from '#/rules/resources';
import { getBookingStatus } from '#/rules/row-status';
import { useNow } from '#/shell/clock';

import { useHomeColors } from './home-background';
import {
  isVisitInProgress,
  type WidgetBooking,
  type WidgetEntry,
  type WidgetEventTicket,
  type WidgetVisit,
} from './widget-entries';

export function WidgetCard({ entry }: { entry: WidgetEntry }) {
  const intl = useIntl();
  const navigation = useNavigation();
  switch (entry.type) {
    case 'WIDGET_ITEM_TYPE_BOOKING': {
      const { id, organizationRef } = entry.booking;
      const path = '/suite/organizations/:organizationId/bookings/:bookingId';
      return (
        <WidgetItem href={fillPath(path, { organizationId: organizationRef, bookingId: id })}>
          <WidgetItemBooking {...entry.booking} />
        </WidgetItem>
      );
    }
    case 'WIDGET_ITEM_TYPE_EVENT_USER': {
      const { eventTicket } = entry;
      return (
        <WidgetItem
          onPress={() => navigation.navigate('ModalOrganizationEventTicket', { eventUser: eventTicket })}
        >
          <WidgetItemEventUser {...eventTicket} />
        </WidgetItem>
      );
    }
    case 'WIDGET_ITEM_TYPE_INVOICE': {
      const { amount, companyRef, currencyCode, id, organizationRef, title } = entry.invoice;
      const path = '/suite/organizations/:organizationId/membership/invoices/:billId';
      return (
        <WidgetItem href={fillPath(path, { organizationId: organizationRef, billId: id })}>
          <WidgetItemBill
            label={
              companyRef
                ? intl.formatMessage({ id: '0+426o', defaultMessage: 'Pay company invoice' })
                : intl.formatMessage({ id: 'SQ/9QI', defaultMessage: 'Pay personal invoice' })
            }
            title={title}
            price={formatMoney(intl, amount, currencyCode)}
          />
        </WidgetItem>
      );
    }
    case 'WIDGET_ITEM_TYPE_VISIT':
      return (
        <WidgetItem
          onPress={() => navigation.navigate('ModalOrganizationVisit', { visitId: entry.visit.id })}
        >
          <WidgetItemVisit visit={entry.visit} />
        </WidgetItem>
      );
  }
}

export function WidgetItem({ children, ...pressing }: Pressing & { children: ReactNode }) {
  const { card } = useHomeColors();
  return (
    <View style={styles.page}>
      <Touchable
        rippleColor="transparent"
        onPress={usePress(pressing)}
        style={[styles.card, { backgroundColor: card }]}
      >
        {children}
      </Touchable>
    </View>
  );
}

export function WidgetItemBill({ label, price, title }: { label: string; price: string; title: string }) {
  return <Button3Lines {...useLineColors()} line1Text={label} line2Text={title} line3Text={price} />;
}

export function WidgetItemBooking(booking: WidgetBooking) {
  const intl = useIntl();
  const { resource, seats, title } = booking;
  return (
    <Button3LinesWithStatusColor
      {...useLineColors()}
      {...getBookingStatus(booking, intl, useNow())}
      line1Text={getBookedResourceLabel({ intl, seats, title, type: resource?.type })}
      line2Text={displayResourceLocation(resource)}
    />
  );
}

export function WidgetItemEventUser({
  event,
  transaction,
}: Pick<WidgetEventTicket, 'event' | 'transaction'>) {
  return <ButtonEventUser {...useLineColors()} event={event} now={useNow()} transaction={transaction} />;
}

export function WidgetItemVisit({ visit }: { visit: WidgetVisit }) {
  const intl = useIntl();
  const colors = useLineColors();
  const now = useNow();
  const { checkInDate, code, date, organization } = visit;
  const isInProgress = isVisitInProgress(visit, now);
  const visitCode = <Text style={fontMedium}>{code}</Text>;
  const getCodeLine = () => {
    if (!checkInDate) {
      return <Message id="Rg/UJc" defaultMessage="Use {visitCode} to check in" values={{ visitCode }} />;
    }
    if (!organization?.visitorsCheckOutEnabled) {
      return intl.formatMessage({ id: 'BBZ5do', defaultMessage: 'Checked in' });
    }
    return <Message id="ORsiuP" defaultMessage="Use {visitCode} to check out" values={{ visitCode }} />;
  };
  return (
    <Button3Lines
      {...colors}
      line1Text={intl.formatMessage(
        { id: 'RrCuE1', defaultMessage: 'Visit to {organizationTitle}' },
        { organizationTitle: organization?.title },
      )}
      line2Text={getCodeLine()}
      line3Text={
        isInProgress
          ? intl.formatMessage({ id: 'kYTtCm', defaultMessage: 'Visit in progress' })
          : capitalizeFirstLetter(formatDateTimeRelative(intl, date, {}, now))
      }
      line3StyleColor={isInProgress ? fixedColors.success : colors.line3StyleColor}
    />
  );
}

function useLineColors(): Pick<
  ComponentProps<typeof Button3Lines>,
  'line1StyleColor' | 'line2StyleColor' | 'line3StyleColor'
> {
  const { onCard } = useHomeColors();
  return { line1StyleColor: onCard, line2StyleColor: onCard, line3StyleColor: onCard };
}

const styles = StyleSheet.create({
  page: { width: '100%', paddingHorizontal: 16 },
  card: { width: '100%', height: 104, borderRadius: 12, overflow: 'hidden' },
});
