import { Attachment } from '#/components/attachments';
import { ActivityCommentSwipeable } from '#/components/comments';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { UserLink } from '#/components/profile-links';
import { useTask } from '#/components/task';
import type { SupportTicket, TicketActivity } from '#/rules/records/support';
import { compareTexts } from '#/rules/text-order';
import { useNow } from '#/shell/clock';
import { useAccountUserId } from '#/shell/queries';

import { getActivityText } from './activity-texts';

type DeleteComment = (activityId: string) => Promise<void>;

export function TicketActivities({
  activities,
  deleteComment,
  ticket,
}: {
  activities: TicketActivity[];
  deleteComment: DeleteComment;
  ticket: SupportTicket;
}) {
  const intl = useIntl();
  if (activities.length === 0) return null;
  return (
    <SectionGroup headerIsLarge header={intl.formatMessage({ id: 'ZmlNQ3', defaultMessage: 'Activity' })}>
      {[...activities]
        .sort((a, b) => compareTexts(b.createDate, a.createDate))
        .map((activity) => (
          <TicketActivityRow
            key={activity.id}
            activity={activity}
            deleteComment={deleteComment}
            ticket={ticket}
          />
        ))}
    </SectionGroup>
  );
}

const TicketActivityRow = withImageViewer(function TicketActivityRow({
  activity,
  deleteComment,
  ticket,
  onImageOpenPress,
}: ImageViewerInputs & { activity: TicketActivity; deleteComment: DeleteComment; ticket: SupportTicket }) {
  const intl = useIntl();
  const now = useNow();
  const userId = useAccountUserId();
  const deletion = useTask('The comment was not deleted:');
  const text = getActivityText({
    activity,
    intl,
    ticket,
    drawPerson: (user) => <UserLink key="person" user={user} />,
  });
  if (text === undefined) return null;

  const { createDate, data, id, membership, type, user } = activity;
  const isOwn = type === 'comment' && Boolean(userId) && membership?.user?.id === userId;
  const attachment = type === 'comment' ? data?.attachments?.[0] : undefined;
  return (
    <ActivityCommentSwipeable
      date={createDate}
      now={now}
      text={text}
      user={user}
      media={
        attachment && <Attachment attachment={attachment} radius={8} onImageOpenPress={onImageOpenPress} />
      }
      onCommentDelete={isOwn ? () => void deletion.run(() => deleteComment(id)) : undefined}
    />
  );
});
