import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { ActionMoreIcon } from '#/components/headers';
import type { ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { MaterialCard } from '#/components/layout';
import { useLinkTo } from '#/components/navigation';
import { formatDateTimeRelative } from '#/rules/date-texts';
import type { FeedPost } from '#/rules/records/feed';
import { useNow } from '#/shell/clock';
import { useAccountUserId } from '#/shell/queries';

import { FeedColumn } from './column';
import { getPostHref } from './paths';
import { usePostActions } from './post-actions';
import { PostContent } from './post-content';

type PostRowProps = ImageViewerInputs & {
  post: FeedPost;
  hasCommentPermission: boolean;
  hasCommentsAccess: boolean;
  isInView: boolean;
};

export const FeedActivityRow = memo(function FeedActivityRow({ post, ...content }: PostRowProps) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  return (
    <FeedColumn style={styles.row}>
      <MaterialCard style={styles.card}>
        <PostContent
          {...content}
          post={post}
          activityHref={getPostHref(post)}
          actionIconActions={<PostMenu post={post} />}
          commentsCount={post.comments ?? 0}
          commentsHref={getPostHref(post, { scrollToComments: true })}
          dateFormatted={formatDateTimeRelative(intl, post.createDate, {}, useNow())}
          onActivityCommentNewFocus={() => linkTo(getPostHref(post, { focusNewComment: true }))}
        />
      </MaterialCard>
    </FeedColumn>
  );
});

function PostMenu({ post }: Pick<PostRowProps, 'post'>) {
  const userId = useAccountUserId();
  const { getDeleteEntry, getEditEntry, getReportEntry, getShareEntry } = usePostActions();
  const entries = [
    getShareEntry(post),
    ...(userId && userId === post.membership?.user?.id ? [getEditEntry(post)] : []),
    ...(userId ? [getReportEntry(post)] : []),
    // Authors who have left the location have no `membership`, but may still delete.
    ...(userId && userId === post.userRef ? [getDeleteEntry(post)] : []),
  ];
  return <ActionMoreIcon items={entries} />;
}

const styles = StyleSheet.create({
  row: { paddingHorizontal: 16, paddingVertical: 4 },
  card: { marginVertical: 4, paddingTop: 8 },
});
