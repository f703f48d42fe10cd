import { Activity, useState, type ReactNode } from 'react';

import { getPaymentOptions } from '#/booking/resource-prices';
import { useIsLocked } from '#/components/field-lock';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useSafeAreaWidth } from '#/components/layout';
import { useRoute } from '#/components/navigation';
import { PickerSegmented } from '#/components/segmented-buttons';
import { hasMembershipInNetwork } from '#/rules/access';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { MiddlewareMemberRecords } from '#/shell/member-records';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import type { BookingProposal } from './booking-form';
import { PageBodyBooking } from './booking-tab';
import { PageBodySubscription } from './subscription-tab';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationBookingCreate: BookingProposal;
  }
}

export const ModalOrganizationBookingCreate = withMiddlewareLoginRequired(BookingCreate);

function BookingCreate() {
  const intl = useIntl();
  const proposal = useRoute<BookingProposal>().params;
  const { membershipRoleType, officeAssignedToMe, organization, resource } = proposal;
  const { plans: canRent, ...prices } = getPaymentOptions({
    isInNetwork: hasMembershipInNetwork(membershipRoleType),
    organization,
    resource,
  });
  const canBook = !canRent || officeAssignedToMe || Object.values(prices).includes(true);
  const [tab, setTab] = useState('booking');
  // While buying, the tabs can't be switched: a hidden one could not tell how its purchase ended.
  const isBuying = useIsLocked();
  const isRental = canRent && (tab === 'subscription' || !canBook);
  const headerWidth = useSafeAreaWidth() - BACK_ARROW_WIDTH;
  useTrackMixpanelPageViewedEvent({ page: 'Booking Create' });

  const items = [
    { value: 'booking', title: intl.formatMessage({ id: 'hXfCth', defaultMessage: 'Booking' }) },
    { value: 'subscription', title: intl.formatMessage({ id: 'R/6nsx', defaultMessage: 'Subscription' }) },
  ];
  const title = isRental
    ? intl.formatMessage({ id: 'Mma5e5', defaultMessage: 'New subscription' })
    : intl.formatMessage({ id: 'IZ3UR+', defaultMessage: 'New booking' });
  return (
    <>
      <HeaderForClosableModals
        titleText={
          canRent && canBook
            ? () => (
                <PickerSegmented
                  items={items}
                  selected={tab}
                  style={{ width: headerWidth }}
                  onChange={isBuying ? () => {} : setTab}
                />
              )
            : title
        }
      />
      <Tab isOpen={!isRental}>
        <MiddlewareMemberRecords organizationId={organization.id}>
          <PageBodyBooking proposal={proposal} />
        </MiddlewareMemberRecords>
      </Tab>
      <Tab isOpen={isRental}>
        <MiddlewareMemberRecords needsCompany organizationId={organization.id}>
          <PageBodySubscription proposal={proposal} />
        </MiddlewareMemberRecords>
      </Tab>
    </>
  );
}

function Tab({ children, isOpen }: { children: ReactNode; isOpen: boolean }) {
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen && !wasOpen) setWasOpen(true);
  return wasOpen ? <Activity mode={isOpen ? 'visible' : 'hidden'}>{children}</Activity> : null;
}

/** Including the margins of the header's title. */
const BACK_ARROW_WIDTH = 88;
