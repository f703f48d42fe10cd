import { PersonDetails, PersonPage } from '#/community/public';
import { HeaderForPages } from '#/components/headers';
import { useRoute } from '#/components/navigation';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { PageBodyRecord } from '#/shell/record-page';

import { useTicket } from './queries';

export function PageOrganizationEventUserProfile() {
  const { eventUserId } = useRoute<{ eventUserId: string }>().params;
  const query = useTicket(eventUserId);
  useTrackMixpanelPageViewedEvent({ page: 'Event Attendee' });
  return (
    <>
      <HeaderForPages />
      <PageBodyRecord
        query={query}
        canRetry={false}
        errorText={{ id: 'HWgwU3', defaultMessage: "Couldn't show user." }}
        notFoundText={{ id: 'qpx5EC', defaultMessage: 'The attendee is missing.' }}
      >
        {({ user }) => (
          <PersonPage user={user}>
            <PersonDetails user={user} />
          </PersonPage>
        )}
      </PageBodyRecord>
    </>
  );
}
