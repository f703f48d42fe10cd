import { SectionMemo, SectionQuantity, SectionResource } from '#/booking/create/booking-sections';
import { SectionPaymentDetailsDeprecated } from '#/checkout/public';
import { getModalSaveButton, HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ModalBodyFields } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { PAYMENT_TYPE_FREE } from '#/rules/prices';
import { withMiddlewareLoginRequired } from '#/shell/login-required';

import { getDates, useEditForm, type BookedResource, type EditForm } from './edit-form';
import { SectionsEditPeople } from './edit-people';
import { SectionEditTime } from './edit-time';
import { getPricePreview } from './price-changes';
import { useBookingPrice } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationBookingEdit: BookedResource;
  }
}

export const ModalOrganizationBookingEdit = withMiddlewareLoginRequired(BookingEdit);

function BookingEdit() {
  const intl = useIntl();
  const form = useEditForm(useRoute<ModalParams['ModalOrganizationBookingEdit']>().params);
  const { booking, change, organization, resource, values } = form;
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: '93V48g', defaultMessage: 'Edit booking' })}
        rightButtons={[
          getModalSaveButton({
            intl,
            isDisabled: form.isDayClosed,
            isLoading: form.isSending,
            onPress: form.submit,
          }),
        ]}
      />
      <ModalBodyFields>
        <SectionResource
          organization={organization}
          resource={resource}
          title={values.title}
          onTitleChange={(title) => change({ title })}
        />
        <SectionEditTime form={form} />
        <SectionQuantity
          date={values.range.start}
          organization={organization}
          resource={resource}
          value={values.quantity}
          isDisabled={!form.rights.canChangeQuantity}
          onChange={(quantity) => change({ quantity })}
        />
        <SectionsEditPeople form={form} />
        <SectionMemo value={values.memo} onChange={(memo) => change({ memo })} />
        {booking.billItem || booking.transaction ? <SectionPrice form={form} /> : null}
      </ModalBodyFields>
    </>
  );
}

function SectionPrice({ form: { booking, rights, values } }: { form: EditForm }) {
  const intl = useIntl();
  const { billItem, id, paymentType, transaction, userOwner } = booking;
  const isAsked = rights.canResize && userOwner && paymentType !== PAYMENT_TYPE_FREE;
  const { quantity, range } = values;
  const price = useBookingPrice(isAsked ? id : undefined, { ...getDates(range), quantity });
  return (
    <SectionPaymentDetailsDeprecated
      billItem={billItem}
      paymentType={paymentType}
      transaction={transaction}
      footer={getPricePreview({ booking, intl, price })}
    />
  );
}
