import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import type { ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { getProfileHref } from '#/components/profile-links';
import { trackMixpanelEvent } from '#/device/analytics';
import { getUserLabel } from '#/rules/names';
import type { FeedPost } from '#/rules/records/feed';

import { FeedActivityBarBottom } from './action-bar';
import { useLike } from './like';
import { MediaGrid } from './media-grid';
import { FeedActivityPinned, FeedActivityTitle, FeedTextRich, FeedUrlPreview } from './post-parts';
import { useFeedRequests } from './queries';

type PostContentProps = ImageViewerInputs &
  Pick<ComponentProps<typeof FeedActivityTitle>, 'activityHref' | 'actionIconActions' | 'dateFormatted'> &
  Pick<
    ComponentProps<typeof FeedActivityBarBottom>,
    | 'commentsCount'
    | 'commentsHref'
    | 'hasCommentPermission'
    | 'hasCommentsAccess'
    | 'onActivityCommentNewFocus'
  > & {
    post: FeedPost;
    isInView?: boolean;
  };

export function PostContent({
  post,
  isInView = true,
  activityHref,
  actionIconActions,
  dateFormatted,
  onImageOpenPress,
  ...bar
}: PostContentProps) {
  const intl = useIntl();
  const navigation = useNavigation();
  const { changePost, likePost } = useFeedRequests();
  const { id, locationRef, og, pinned, user } = post;
  const { liked, likes, toggleLike } = useLike({
    item: post,
    change: (edit) => changePost(id, edit),
    send: (isLiked) => likePost(id, isLiked),
    onSent: (isLiked) =>
      trackMixpanelEvent(isLiked ? 'Feed Post Liked' : 'Feed Post Like Removed', {
        postId: id,
        organizationId: locationRef,
      }),
  });
  const author = getUserLabel({ intl, user });
  const media = post.media ?? [];
  return (
    <>
      {pinned && <FeedActivityPinned />}
      <FeedActivityTitle
        actionIconActions={actionIconActions}
        activityHref={activityHref}
        dateFormatted={dateFormatted}
        userFullName={author.label}
        userHref={user ? getProfileHref(user.id) : undefined}
        userPhotoUrl={author.photoUrl}
      />
      <FeedTextRich post={post} />
      {og?.url && media.length === 0 && (
        <FeedUrlPreview isInverted image={og.image} title={og.title} url={og.url} />
      )}
      {media.length > 0 && (
        <View style={styles.media}>
          <MediaGrid
            isInView={isInView}
            media={media}
            onPress={({ selectedIndex }) => onImageOpenPress({ media, selectedIndex })}
          />
        </View>
      )}
      <FeedActivityBarBottom
        {...bar}
        isLiked={Boolean(liked)}
        likesCount={likes ?? 0}
        onActivityLikeToggle={toggleLike}
        onActivityLikesOpen={() => navigation.navigate('ModalOrganizationFeedActivityLikes', { post })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  media: { width: '100%', alignItems: 'center', paddingHorizontal: 16, paddingVertical: 4 },
});
