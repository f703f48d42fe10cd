import { ButtonBigPrimary, ButtonBigWrapperWithPadding8, ButtonFlat } from '#/components/buttons';
import { useCloseModal, useCloseModalAndOpen } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections } from '#/components/layout';
import { useRoute } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { useTask } from '#/components/task';
import type { VisitRequest } from '#/rules/records/visitors';
import { SectionGroupContactInfoUser } from '#/shell/contact-info';
import { useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useAccountUserId } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { getVisitHref } from './paths';
import { useVisitRequest } from './queries';
import { VisitorHead } from './visitor-head';

export function PageOrganizationVisitorsRequest() {
  const intl = useIntl();
  return (
    <LocationPage titleText={intl.formatMessage({ id: 'mdJEFI', defaultMessage: 'Visit request' })}>
      <PageBody />
    </LocationPage>
  );
}

function PageBody() {
  const { id: organizationId } = useOrganization();
  const { visitRequestId } = useRoute<{ visitRequestId: string }>().params;
  const query = useVisitRequest({ organizationId, id: visitRequestId });
  const close = useCloseModal();
  const closeAndOpen = useCloseModalAndOpen();
  const { isRunning, run } = useTask('The request was not answered:');

  const approve = () =>
    run(async () => {
      const visit = await query.approve();
      closeAndOpen(getVisitHref(visit.organizationRef ?? organizationId, visit.id));
    });
  const reject = () =>
    run(async () => {
      await query.reject();
      close();
    });
  if (isRunning) return <PageBodyLoading />;
  return (
    <PageBodyRecord
      query={query}
      canRetry={false}
      errorText={{ id: '07gJgQ', defaultMessage: "Couldn't show request." }}
      notFoundText={{
        id: 'Li11rZ',
        defaultMessage: 'The request is missing or visitor is already in approved.',
      }}
    >
      {(request) => (
        <Request request={request} onApprove={() => void approve()} onReject={() => void reject()} />
      )}
    </PageBodyRecord>
  );
}

function Request({
  request: { userRefHost, visitorEmail, visitorName, visitorPhoneNumber, visitorSurname },
  onApprove,
  onReject,
}: {
  request: VisitRequest;
  onApprove: () => void;
  onReject: () => void;
}) {
  const intl = useIntl();
  const userId = useAccountUserId();
  return (
    <>
      <PageBodySections>
        <VisitorHead visitor={{ name: visitorName, surname: visitorSurname }} />
        <SectionGroupContactInfoUser email={visitorEmail} phoneNumber={visitorPhoneNumber} />
      </PageBodySections>
      {userId !== undefined && userRefHost === userId && (
        <ButtonBigWrapperWithPadding8>
          <ButtonBigPrimary
            label={intl.formatMessage({ id: 'WCaf5C', defaultMessage: 'Approve' })}
            onPress={onApprove}
          />
          <ButtonFlat
            label={intl.formatMessage({ id: 'VzIOKf', defaultMessage: 'Reject' })}
            onPress={onReject}
          />
        </ButtonBigWrapperWithPadding8>
      )}
    </>
  );
}
