import { ListItemDateTimePicker } from '#/components/date-time-row';
import { useForm } from '#/components/form';
import { getModalSaveButton, HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodyFields } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { isolateLeftToRight } from '#/components/phone-number';
import { alertSuccess } from '#/device/alerts';
import { formatName } from '#/rules/names';
import type { Visit } from '#/rules/records/visitors';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useVisitChanges } from './queries';
import { dateNotValid } from './visit-create';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationVisitEdit: { timezoneId?: string; visit: Visit };
  }
}

export const ModalOrganizationVisitEdit = withMiddlewareLoginRequired(VisitEdit);

function VisitEdit() {
  const intl = useIntl();
  const close = useCloseModal();
  const { timezoneId, visit } = useRoute<ModalParams['ModalOrganizationVisitEdit']>().params;
  const { save } = useVisitChanges();
  const { change, isSending, submit, values } = useForm({
    start: { date: visit.date },
    failureText: 'The visit was not saved:',
    refusals: { EXCEPTION_VISIT_DATE_NOT_VALID: dateNotValid },
    async send({ date }) {
      await save({ ...visit, date });
      alertSuccess({ text: intl.formatMessage({ id: 'rK3Ovz', defaultMessage: 'Visit updated.' }) });
      close();
    },
  });
  useTrackMixpanelPageViewedEvent({ page: 'Visit Edit' });

  const { checkInDate, code, visitor } = visit;
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'KSPz7O', defaultMessage: 'Edit visit' })}
        rightButtons={[getModalSaveButton({ intl, isLoading: isSending, onPress: submit })]}
      />
      <ModalBodyFields>
        <SectionGroup>
          <ListItemLabelValue
            iconLeftNameAndroid="person-outline"
            label={intl.formatMessage({ id: 'user-name', defaultMessage: 'Name' })}
            value={formatName(visitor?.name, visitor?.surname)}
          />
          <ListItemLabelValue
            iconLeftNameAndroid="email"
            label={intl.formatMessage({ id: 'sy+pv5', defaultMessage: 'Email' })}
            value={visitor?.email}
          />
        </SectionGroup>
        {visitor?.phoneNumber ? (
          <SectionGroup>
            <ListItemLabelValue
              iconLeftNameAndroid="phone"
              label={intl.formatMessage({ id: 'jdJhOL', defaultMessage: 'Phone number' })}
              value={isolateLeftToRight(visitor.phoneNumber)}
            />
          </SectionGroup>
        ) : null}
        <SectionGroup header={intl.formatMessage({ id: 'wOG0Sd', defaultMessage: 'Visit' })}>
          <ListItemDateTimePicker
            iconLeftNameAndroid="access-time"
            label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
            date={Date.parse(values.date)}
            timezoneId={timezoneId}
            isDisabled={Boolean(checkInDate)}
            onChange={(date) => change({ date: new Date(date).toISOString() })}
          />
          <ListItemLabelValue
            iconLeftNameAndroid="vpn-key"
            label={intl.formatMessage({ id: 'h2vipu', defaultMessage: 'Code' })}
            value={code}
          />
        </SectionGroup>
      </ModalBodyFields>
    </>
  );
}
