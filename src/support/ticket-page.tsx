import { useIntl } from '#/components/intl';
import { PageScrollView, SafeAreaView, SectionGroup, TextWrapper } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodyKeyboardAvoidingViewColumn } from '#/components/modal-bodies';
import { useIsFocused, useRoute } from '#/components/navigation';
import { SectionLoadError } from '#/components/page-bodies';
import { ButtonProfile } from '#/components/profile-links';
import { usePullToRefresh } from '#/components/pull';
import { TextRich } from '#/components/rich-text/text-rich';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { SupportTicket } from '#/rules/records/support';
import { getTicketStatusTranslated, getTicketTypeTranslated } from '#/rules/tickets';
import { useMarkSeen } from '#/shell/badges';
import { useHasAccess, useOrganization } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { MiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccountUserId } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { useTicket } from './queries';
import { TicketActivities } from './ticket-activities';
import { TicketActivityNewCommentForm } from './ticket-composer';

export function PageOrganizationSupportTicketMain() {
  const intl = useIntl();
  const organizationId = useOrganization().id;
  const { ticketId } = useRoute<{ ticketId: string }>().params;
  const hasAccess = useHasAccess();
  const userId = useAccountUserId();
  // Tickets need a member, even if the support page is public.
  const query = useTicket({ isReadable: hasAccess && Boolean(userId), organizationId, ticketId });
  const ticket = query.record;
  useTrackMixpanelPageViewedEvent({ page: 'Support Ticket' });
  useMarkSeen(
    useIsFocused() && query.isHistoryLoaded
      ? fillPath('/notifications/badges/v1.0/support/tickets/:ticketId', { ticketId })
      : null,
    ({ ticketRef, type }) => type === 'ticket' && ticketRef === ticketId,
    // A reply brings a new badge.
    ticket?.updateDate,
  );

  const label = intl.formatMessage({ id: 'support-ticket', defaultMessage: 'Ticket' });
  return (
    <LocationPage titleText={ticket?.number ? `#${ticket.number} ${label}` : label}>
      <MiddlewareLoginRequired>
        <PageBodyRecord
          query={query}
          notFoundText={{ id: '0FrGGB', defaultMessage: 'This ticket may not exist.' }}
        >
          {(record) => <PageBodyTicket query={query} ticket={record} />}
        </PageBodyRecord>
      </MiddlewareLoginRequired>
    </LocationPage>
  );
}

function PageBodyTicket({ query, ticket }: { query: ReturnType<typeof useTicket>; ticket: SupportTicket }) {
  const userId = useAccountUserId();
  const pull = usePullToRefresh(query.mutate);
  const isRequester = Boolean(userId) && ticket.membershipRequester?.user?.id === userId;
  return (
    <SafeAreaView edges={['right', 'left']}>
      <ModalBodyKeyboardAvoidingViewColumn>
        <PageScrollView {...pull}>
          <TicketContent ticket={ticket} />
          {/* A missing history would look as if nobody had answered. */}
          {!query.isHistoryLoaded && query.error ? (
            <SectionLoadError error={query.error} onRetry={query.retry} />
          ) : (
            <TicketActivities
              activities={query.activities}
              deleteComment={query.deleteComment}
              ticket={ticket}
            />
          )}
        </PageScrollView>
        {isRequester && <TicketActivityNewCommentForm sendFile={query.sendFile} sendText={query.sendText} />}
      </ModalBodyKeyboardAvoidingViewColumn>
    </SafeAreaView>
  );
}

function TicketContent({
  ticket: { description, membershipAssignee, status, type },
}: {
  ticket: SupportTicket;
}) {
  const intl = useIntl();
  const typeText = getTicketTypeTranslated(intl, type);
  const statusText = getTicketStatusTranslated(intl, status);
  return (
    <>
      {!isStringTrimmedEmpty(description) && (
        <SectionGroup>
          <TextWrapper isPaddingLeftAndroid>
            <TextWithOverflow>
              <TextRich Text={TextUniversalSubhead}>{description}</TextRich>
            </TextWithOverflow>
          </TextWrapper>
        </SectionGroup>
      )}
      <SectionGroup>
        {typeText && (
          <ListItemLabelValue
            isPaddingLeftAndroid
            label={intl.formatMessage({ id: '+U6ozc', defaultMessage: 'Type' })}
            value={typeText}
          />
        )}
        {statusText && (
          <ListItemLabelValue
            isPaddingLeftAndroid
            label={intl.formatMessage({ id: 'tzMNF3', defaultMessage: 'Status' })}
            value={statusText}
          />
        )}
      </SectionGroup>
      {membershipAssignee && (
        <SectionGroup header={intl.formatMessage({ id: 'vx8bv3', defaultMessage: 'Assignee' })}>
          <ButtonProfile user={membershipAssignee.user} />
        </SectionGroup>
      )}
    </>
  );
}
