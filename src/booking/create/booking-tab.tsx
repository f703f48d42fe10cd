import {
  BillingIdentity,
  CheckoutPages,
  getAmountDue,
  PageBodyPurchased,
  SectionGroupPromoCode,
  useApplication,
} from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { ModalBodyFields, ModalBodyWithButton } from '#/components/modal-bodies';
import { isMembershipRoleTypeAdminOrMember } from '#/rules/access';
import { formatInterval, getDateTimeConfig, getTimeConfig } from '#/rules/date-texts';
import type { AppIntl } from '#/rules/intl';
import { paymentTypeIsCredits } from '#/rules/prices';
import { labelText } from '#/rules/punctuation';
import { isBalanceTooLow } from '#/rules/purchase-limits';
import type { Booking } from '#/rules/records/bookings';
import type { ResourceType } from '#/rules/records/resources';
import { TICKET_TYPE_BOOKINGS } from '#/rules/tickets';

import { useBookingForm, type BookingForm, type BookingProposal } from './booking-form';
import { SectionMemo, SectionQuantity, SectionResource, SectionTime } from './booking-sections';
import { ButtonAddToCalendar } from './calendar-button';
import { SectionPayment } from './payment';
import { SectionPeople } from './people';

export function PageBodyBooking({ proposal }: { proposal: BookingProposal }) {
  const form = useBookingForm(proposal);
  const { checkout, isBookable, organization } = form;
  if (!isBookable) {
    return organization.supportEnabled ? (
      <BodyApplication form={form} />
    ) : (
      <ModalBodyFields>
        <SectionsReservation form={form} />
      </ModalBodyFields>
    );
  }
  return (
    <CheckoutPages checkout={checkout} success={<PageBodyBooked form={form} />}>
      <BodyPurchase form={form} />
    </CheckoutPages>
  );
}

function BodyPurchase({ form }: { form: BookingForm }) {
  const intl = useIntl();
  const { checkout, organization, quote, resource, values } = form;
  return (
    <ModalBodyWithButton
      label={getBookingCreateButtonLabel(intl, form)}
      isDisabled={quote.isLoading || !canPay(intl, form)}
      isLoading={checkout.isBuying}
      onPress={checkout.buy}
    >
      <SectionsBooking form={form} />
      {hasPromocode(form) ? <SectionGroupPromoCode quote={quote} /> : null}
      <SectionPayment
        organization={organization}
        quote={quote}
        resource={resource}
        startDate={values.range.start}
      />
    </ModalBodyWithButton>
  );
}

function SectionsBooking({ form }: { form: BookingForm }) {
  const { change, isNewcomer, membership, organization, resource, roleType, values } = form;
  return (
    <>
      <SectionsReservation form={form} />
      {isMembershipRoleTypeAdminOrMember(roleType) ? (
        <SectionPeople
          attendees={values.attendees}
          membership={membership}
          membershipRoleType={roleType}
          organization={organization}
          resourceType={resource.type}
          userBookedById={values.ownerId}
          onAttendeesChange={({ itemsIdsSelected }) => change({ attendees: itemsIdsSelected })}
          onBookerChange={(ownerId) => {
            if (ownerId !== values.ownerId) change({ ownerId, attendees: [] });
          }}
        />
      ) : null}
      <SectionMemo value={values.memo} onChange={(memo) => change({ memo })} />
      {isNewcomer ? (
        <BillingIdentity
          value={values.identity}
          onChange={(changes) => change({ identity: { ...values.identity, ...changes } })}
        />
      ) : null}
    </>
  );
}

function BodyApplication({ form }: { form: BookingForm }) {
  const intl = useIntl();
  const { organization, resource, values } = form;
  const { apply, isApplying } = useApplication({ organization, type: TICKET_TYPE_BOOKINGS });
  const { timezoneId } = organization;
  const interest = intl.formatMessage(
    { id: '4IvzHa', defaultMessage: "I'm interested in booking a {title}." },
    { title: resource.title },
  );
  const time = formatInterval(
    intl.formatDate(values.range.start, getDateTimeConfig(timezoneId)),
    intl.formatTime(values.range.end, getTimeConfig(timezoneId)),
  );
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'utils-benefits-apply-button-type-apply', defaultMessage: 'Apply' })}
      isLoading={isApplying}
      onPress={() =>
        void apply(
          `${interest}\n\n${labelText(intl, intl.formatMessage({ id: 'ug01Mk', defaultMessage: 'Time' }), time)}`,
        )
      }
    >
      <SectionsReservation form={form} />
    </ModalBodyWithButton>
  );
}

function SectionsReservation({ form }: { form: BookingForm }) {
  const { bookingDate, change, isBookable, organization, resource, values } = form;
  return (
    <>
      <SectionResource
        organization={organization}
        resource={resource}
        title={values.title}
        onTitleChange={isBookable ? (title) => change({ title }) : undefined}
      />
      <SectionTime form={form} />
      <SectionQuantity
        date={bookingDate}
        organization={organization}
        resource={resource}
        value={values.quantity}
        onChange={(quantity) => change({ quantity })}
      />
    </>
  );
}

function PageBodyBooked({ form: { checkout, isOwn, organization, resource } }: { form: BookingForm }) {
  const intl = useIntl();
  const booking = checkout.answer?.booking;
  return (
    <PageBodyPurchased
      text={
        resource.type === 'room'
          ? getReminder({ intl, booking, isOwn, hasAutoRelease: Boolean(resource.autoRelease?.enabled) })
          : intl.formatMessage({
              id: 'suite-alerts-success-booking-create',
              defaultMessage: 'Booking is made successfully.',
            })
      }
    >
      {booking && isOwn ? (
        <ButtonAddToCalendar booking={booking} organization={organization} typeAndroid="outlined" />
      ) : null}
    </PageBodyPurchased>
  );
}

function getReminder({
  intl,
  booking,
  isOwn,
  hasAutoRelease,
}: {
  intl: AppIntl;
  booking: Booking | undefined;
  isOwn: boolean;
  hasAutoRelease: boolean;
}): string {
  if (hasAutoRelease && booking?.isCheckInRequired && !booking.isCheckedIn) {
    return intl.formatMessage({
      id: 'bbzIhJ',
      defaultMessage:
        "Before entering the room, don't forget to check in via the room display at the door. If nobody checks in, the booking will auto-cancel after a few minutes to free up space.",
    });
  }
  return isOwn
    ? intl.formatMessage({
        id: 'suite-modal-organization-bookings-booking-create-payment-success-text',
        defaultMessage: "We'll notify you 5 minutes before it starts.",
      })
    : intl.formatMessage({
        id: 'ykzrCe',
        defaultMessage: "We'll notify booker 5 minutes before it starts.",
      });
}

function hasPromocode({ organization, resource }: BookingForm): boolean {
  const hasPrice =
    (resource.credits?.enabled && organization.creditsEnabled) || resource.money?.enabled === true;
  return hasPrice && typesWithPromocode.includes(resource.type);
}

const typesWithPromocode: ResourceType[] = ['dedicatedDesk', 'hotDesk', 'equipment', 'room'];

function canPay(intl: AppIntl, { organization, quote: { answer, method } }: BookingForm): boolean {
  const price = answer?.price;
  const due = getAmountDue({ intl, method, price });
  if (!due || !method) return false;
  if (isBalanceTooLow({ paymentMethodSelected: method, price, purchase: 'booking' })) return false;
  const isElsewhere = paymentTypeIsCredits(method.type) && method.organizationRef !== organization.id;
  return !isElsewhere || due.isFree || Number(method.quotePercent) > 0;
}

function getBookingCreateButtonLabel(intl: AppIntl, { quote: { answer, method } }: BookingForm): string {
  const due = getAmountDue({ intl, method, price: answer?.price });
  if (!due) {
    return intl.formatMessage({
      id: 'suite-modal-organization-bookings-booking-create-book',
      defaultMessage: 'Book',
    });
  }
  return due.isFree
    ? intl.formatMessage({
        id: 'suite-modal-organization-bookings-booking-create-book-for-free',
        defaultMessage: 'Book for free',
      })
    : intl.formatMessage(
        {
          id: 'suite-modal-organization-bookings-booking-create-book-for-cash',
          defaultMessage: 'Book for {price}',
        },
        { price: due.label },
      );
}
