import { useIntl } from '#/components/intl';
import { useTask } from '#/components/task';
import { trackMixpanelEvent } from '#/device/analytics';
import { getUserFullNameOrDeleted } from '#/rules/names';
import type { FeedComment, FeedPost } from '#/rules/records/feed';
import { useMemberAction } from '#/shell/member-action';
import { usePageState } from '#/shell/session';

import { getTextWithMentionsByUserId, slugify, type ReplyMention } from './mentions';

type Draft = {
  text: string;
  commentRef?: string;
  mentions: ReplyMention[];
};

const emptyDraft: Draft = { text: '', mentions: [] };

export function useCommentDraft({
  post,
  sendComment,
  onSent,
}: {
  post: FeedPost;
  sendComment: (comment: Pick<FeedComment, 'commentRef' | 'text'>) => Promise<void>;
  onSent: () => void;
}) {
  const intl = useIntl();
  const [draft, setDraft, readDraft] = usePageState(`comment on post ${post.id}`, emptyDraft);
  const { isRunning, run } = useTask('The comment was not sent:', {}, { isSilent: true });

  const send = useMemberAction(async (sent: Draft) => {
    const isSent = await run(async () => {
      await sendComment({ text: getTextWithMentionsByUserId(sent), commentRef: sent.commentRef });
      trackMixpanelEvent('Feed Post Commented', { postId: post.id, organizationId: post.locationRef });
    });
    if (!isSent) return;
    // Keeps what was typed during the request.
    setDraft((now) => ({
      ...now,
      text: now.text === sent.text ? '' : now.text,
      commentRef: now.commentRef === sent.commentRef ? undefined : now.commentRef,
    }));
    onSent();
  });

  return {
    text: draft.text,
    isSending: isRunning,
    isMentionValid: (mention: string) => draft.mentions.some(({ slug }) => slug === mention),
    write: (text: string) => setDraft((now) => ({ ...now, text })),
    send: () => void send(readDraft()),
    reply: ({ id: commentRef, membership }: FeedComment) => {
      const user = membership?.user;
      // Some names have no slug, and "@" alone mentions nobody.
      const slug = slugify(getUserFullNameOrDeleted({ intl, user })) || 'user';
      setDraft((now) =>
        user?.id
          ? { commentRef, text: `@${slug} `, mentions: [{ id: user.id, slug }] }
          : { ...now, commentRef, mentions: [] },
      );
    },
  };
}
