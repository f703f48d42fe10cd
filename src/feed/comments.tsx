import { memo } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { ActivityCommentAction, ActivityCommentSwipeable } from '#/components/comments';
import { useIntl } from '#/components/intl';
import { SectionLoadingWithHeight } from '#/components/layout';
import { getProfileHref } from '#/components/profile-links';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { useThemeNative } from '#/components/theme';
import type { FeedComment, FeedPost } from '#/rules/records/feed';
import { useNow } from '#/shell/clock';
import { useAccountUserId } from '#/shell/queries';

import { displayFeedLikesLabel } from './action-bar';
import { useLike } from './like';
import { getHashtagHref } from './paths';
import { useFeedRequests } from './queries';
import { useRequireSignIn } from './require-sign-in';

export function FeedActivityComments({
  comments,
  commentsIsLoading,
  post,
  onCommentDelete,
  onCommentReply,
  onLayoutYChange,
}: {
  /** The newest first. */
  comments: FeedComment[];
  commentsIsLoading: boolean;
  post: FeedPost;
  onCommentDelete: (comment: FeedComment) => void;
  onCommentReply?: (comment: FeedComment) => void;
  onLayoutYChange: (y: number) => void;
}) {
  const userId = useAccountUserId();
  const { surfaceVariant } = useThemeNative();
  const isToCome = commentsIsLoading && (post.comments ?? 0) > 0;
  if (comments.length === 0 && !isToCome) return null;
  return (
    <View
      style={[styles.comments, { borderTopColor: surfaceVariant }]}
      onLayout={({ nativeEvent }: LayoutChangeEvent) => onLayoutYChange(nativeEvent.layout.y)}
    >
      {comments.length === 0 && <SectionLoadingWithHeight />}
      {[...comments].reverse().map((comment) => (
        <Comment
          key={comment.id}
          comment={comment}
          organizationId={post.locationRef}
          onCommentDelete={userId && userId === comment.membership?.user?.id ? onCommentDelete : undefined}
          onCommentReply={onCommentReply}
        />
      ))}
    </View>
  );
}

const Comment = memo(function Comment({
  comment,
  organizationId,
  onCommentDelete,
  onCommentReply,
}: {
  comment: FeedComment;
  organizationId: string;
  onCommentDelete?: (comment: FeedComment) => void;
  onCommentReply?: (comment: FeedComment) => void;
}) {
  const intl = useIntl();
  const requireSignIn = useRequireSignIn();
  const { changeComment, likeComment } = useFeedRequests();
  const { liked, likes, toggleLike } = useLike({
    item: comment,
    change: (edit) => changeComment(comment, edit),
    send: (isLiked) => likeComment(comment, isLiked),
  });
  return (
    <ActivityCommentSwipeable
      date={comment.createDate}
      now={useNow()}
      text={comment.text}
      user={comment.membership?.user}
      actions={
        <>
          <ActivityCommentAction
            isFirst
            isActive={liked}
            label={
              likes
                ? displayFeedLikesLabel({ intl, likes })
                : intl.formatMessage({ id: 'utils-stream-comments-like', defaultMessage: 'Like' })
            }
            onPress={toggleLike}
          />
          {onCommentReply && (
            <ActivityCommentAction
              label={intl.formatMessage({ id: 'utils-stream-comments-reply', defaultMessage: 'Reply' })}
              onPress={() => requireSignIn() && onCommentReply(comment)}
            />
          )}
        </>
      }
      renderHashtag={({ hashtag = '', value }) => (
        <ActionLinkPrimary href={getHashtagHref(organizationId, hashtag)}>{value}</ActionLinkPrimary>
      )}
      renderMention={({ mention = '', value }) => {
        const known = comment.mentions?.find(({ id }) => String(id) === mention);
        if (!known) return value;
        return (
          <ActionLinkPrimary href={getProfileHref(mention)}>
            {known.value || intl.formatMessage({ id: '3MBRV5', defaultMessage: 'No name' })}
          </ActionLinkPrimary>
        );
      }}
      onCommentDelete={onCommentDelete && (() => onCommentDelete(comment))}
    />
  );
});

const styles = StyleSheet.create({
  comments: { flexGrow: 1, borderTopWidth: 1, paddingVertical: 8 },
});
