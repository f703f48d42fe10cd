import { useState, type ComponentProps, type ReactElement, type Ref } from 'react';
import type { FlatList } from 'react-native';

import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { InfiniteList } from '#/components/lists';
import { isVideoMime } from '#/components/media';
import { PagedListEnd } from '#/components/page-bodies';
import { hasMembershipRoleFeedCommentPermission, hasMembershipRoleFeedCommentsAccess } from '#/rules/access';
import type { FeedPost } from '#/rules/records/feed';
import { useOrganization, useRoleType } from '#/shell/location-loader';

import { FeedActivityRow } from './post-row';
import type { useFeed } from './queries';

export const FeedList = withImageViewer(PostList);

function PostList({
  feed,
  onImageOpenPress,
  ...list
}: ImageViewerInputs &
  Pick<ComponentProps<typeof InfiniteList>, 'ListHeaderComponent' | 'contentContainerStyle'> & {
    feed: ReturnType<typeof useFeed>;
    ListEmptyComponent: ReactElement;
    onRefresh: () => void;
    ref?: Ref<FlatList<FeedPost>>;
  }) {
  const organization = useOrganization();
  const roleType = useRoleType();
  const rights = {
    hasCommentPermission: hasMembershipRoleFeedCommentPermission(roleType, organization),
    hasCommentsAccess: hasMembershipRoleFeedCommentsAccess(roleType, organization),
  };
  const [playingIds, setPlayingIds] = useState<string[]>([]);
  // In a browser, the list throws an error if this function changes.
  const [followView] = useState(() => ({ viewableItems }: { viewableItems: { item: FeedPost }[] }) => {
    const ids = viewableItems.filter(({ item }) => hasVideo(item)).map(({ item }) => item.id);
    setPlayingIds((before) => (String(before) === String(ids) ? before : ids));
  });
  return (
    <InfiniteList
      {...list}
      data={feed.items}
      extraData={playingIds}
      initialNumToRender={5}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <FeedActivityRow
          {...rights}
          isInView={playingIds.includes(item.id)}
          post={item}
          onImageOpenPress={onImageOpenPress}
        />
      )}
      refreshing={feed.refreshing}
      viewabilityConfig={{ viewAreaCoveragePercentThreshold: 30 }}
      ListFooterComponent={<PagedListEnd {...feed} />}
      onEndReached={feed.loadMore}
      onViewableItemsChanged={followView}
    />
  );
}

function hasVideo({ media }: FeedPost): boolean {
  return media?.some(({ mime }) => isVideoMime(mime)) ?? false;
}
