import { useEffect, useEffectEvent, useRef, type ReactNode, type Ref } from 'react';
import { Keyboard, StyleSheet } from 'react-native';

import { ActivityCommentNewForm } from '#/components/comment-composer';
import type { FieldHandle } from '#/components/fields';
import { afterTwoFrames } from '#/components/frames';
import { useCloseModal } from '#/components/headers';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { MaterialCard, PageScrollView, SafeAreaView, type ScrollViewHandle } from '#/components/layout';
import { UserPhoto } from '#/components/list-buttons';
import { ModalBodyKeyboardAvoidingViewColumn } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { PageBodyLoading } from '#/components/page-bodies';
import { usePullToRefresh } from '#/components/pull';
import { hasMembershipRoleFeedCommentPermission, hasMembershipRoleFeedCommentsAccess } from '#/rules/access';
import { formatDate, getDateTimeLongConfig } from '#/rules/date-texts';
import { formatUserName } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { FeedPost } from '#/rules/records/feed';
import { useMarkSeen } from '#/shell/badges';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { useAccountUser, useAccountUserId } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { FeedColumn } from './column';
import { useCommentDraft } from './comment-draft';
import { FeedActivityComments } from './comments';
import { usePostActions } from './post-actions';
import { PostContent } from './post-content';
import { useComments, usePost } from './queries';
import { useRequireSignIn } from './require-sign-in';

type PostParams = {
  postId: string;
  focusNewComment?: string;
  scrollToComments?: string;
};

export function PageOrganizationFeedActivityMain() {
  const intl = useIntl();
  const close = useCloseModal();
  const userId = useAccountUserId();
  const organizationId = useOrganization().id;
  const { postId } = useRoute<PostParams>().params;
  const query = usePost({ organizationId, postId });
  const post = query.record;
  const actions = usePostActions({ onDeleted: () => void close() });
  useTrackMixpanelPageViewedEvent({ page: 'Feed Activity' });
  useMarkSeen(
    query.isOwnAnswer ? fillPath('/notifications/badges/v1.0/feed/posts/:postId', { postId }) : null,
    ({ activityRef, type }) => type === 'activity' && activityRef === postId,
    // A new comment brings a new badge.
    post?.comments,
  );

  const isOwn = Boolean(userId) && userId === post?.membership?.user?.id;
  const inMenu = { isDisabled: actions.isDeleting, showInContextMenu: true };
  return (
    <LocationPage
      titleText={intl.formatMessage({ id: '9ljAmB', defaultMessage: 'Feed post' })}
      rightButtons={
        post && [
          ...(isOwn ? [{ ...actions.getDeleteEntry(post), ...inMenu }] : []),
          ...(userId ? [{ ...actions.getReportEntry(post), ...inMenu }] : []),
          ...(isOwn ? [{ ...actions.getEditEntry(post), ...inMenu }] : []),
          { ...actions.getShareEntry(post), icon: 'share' },
        ]
      }
    >
      <PageBodyRecord
        query={query}
        notFoundText={{ id: 'UOyGnS', defaultMessage: 'The post does not exist or was deleted.' }}
      >
        {(record) =>
          actions.isDeleting ? (
            <PageBodyLoading />
          ) : (
            <PageBodyFeedActivity post={record} refreshPost={() => query.mutate()} />
          )
        }
      </PageBodyRecord>
    </LocationPage>
  );
}

const PageBodyFeedActivity = withImageViewer(PostWithComments);

function PostWithComments({
  post,
  refreshPost,
  onImageOpenPress,
}: ImageViewerInputs & { post: FeedPost; refreshPost: () => Promise<unknown> }) {
  const intl = useIntl();
  const organization = useOrganization();
  const roleType = useRoleType();
  const hasCommentsAccess = hasMembershipRoleFeedCommentsAccess(roleType, organization);
  const hasCommentPermission = hasMembershipRoleFeedCommentPermission(roleType, organization);
  const { comments, deleteComment, isLoaded, isLoading, mutate, sendComment } = useComments({
    hasAccess: hasCommentsAccess,
    postId: post.id,
  });
  const scrollRef = useRef<ScrollViewHandle>(null);
  const composerRef = useRef<FieldHandle>(null);
  const commentsY = useRef(0);
  const scrollToEnd = () => afterTwoFrames(() => scrollRef.current?.scrollToEnd());
  const draft = useCommentDraft({ post, sendComment, onSent: scrollToEnd });
  // Unlike `draft`, it doesn't change while typing, so the comments needn't re-render.
  const { reply } = draft;
  const focusComposer = () => composerRef.current?.focus();

  const { focusNewComment, scrollToComments } = useRoute<PostParams>().params;
  const open = useEffectEvent(() => {
    if (!focusNewComment || !hasCommentPermission) return;
    scrollToEnd();
    focusComposer();
    // The keyboard takes its room from the end.
    const subscription = Keyboard.addListener('keyboardDidShow', () => {
      subscription.remove();
      scrollToEnd();
    });
  });
  useEffect(() => open(), []);
  useEffect(() => {
    // Without the comments, the page is too short to scroll.
    if (!scrollToComments || !isLoaded) return;
    const timer = setTimeout(() => scrollRef.current?.scrollTo({ y: commentsY.current }), 100);
    return () => clearTimeout(timer);
  }, [isLoaded, scrollToComments]);

  const pull = usePullToRefresh(() => Promise.all([refreshPost(), mutate()]));
  return (
    <FeedActivityMain
      ref={scrollRef}
      {...pull}
      composer={hasCommentPermission && <FeedActivityNewCommentForm ref={composerRef} draft={draft} />}
    >
      <PostContent
        post={post}
        commentsCount={isLoaded ? comments.length : (post.comments ?? 0)}
        dateFormatted={formatDate(intl, post.createDate, getDateTimeLongConfig())}
        hasCommentPermission={hasCommentPermission}
        hasCommentsAccess={hasCommentsAccess}
        onActivityCommentNewFocus={focusComposer}
        onImageOpenPress={onImageOpenPress}
      />
      <FeedActivityComments
        comments={comments}
        commentsIsLoading={isLoading}
        post={post}
        onCommentDelete={({ id }) =>
          deleteComment(id).catch((error: unknown) => console.warn('The comment was not deleted:', error))
        }
        onCommentReply={
          hasCommentPermission
            ? (comment) => {
                reply(comment);
                focusComposer();
              }
            : undefined
        }
        onLayoutYChange={(y) => {
          commentsY.current = y;
        }}
      />
    </FeedActivityMain>
  );
}

function FeedActivityMain({
  children,
  composer,
  ref,
  refreshing,
  onRefresh,
}: {
  children: ReactNode;
  composer: ReactNode;
  ref: Ref<ScrollViewHandle>;
  refreshing: boolean;
  onRefresh: () => void;
}) {
  return (
    <SafeAreaView edges={['right', 'left']}>
      <ModalBodyKeyboardAvoidingViewColumn>
        <PageScrollView ref={ref} refreshing={refreshing} onRefresh={onRefresh}>
          <FeedColumn>
            <MaterialCard style={styles.card}>{children}</MaterialCard>
          </FeedColumn>
        </PageScrollView>
        {composer}
      </ModalBodyKeyboardAvoidingViewColumn>
    </SafeAreaView>
  );
}

function FeedActivityNewCommentForm({
  draft,
  ref,
}: {
  draft: ReturnType<typeof useCommentDraft>;
  ref: Ref<FieldHandle>;
}) {
  const intl = useIntl();
  const user = useAccountUser();
  const requireSignIn = useRequireSignIn();
  return (
    <ActivityCommentNewForm
      ref={ref}
      isHashtagSupported
      isLoading={draft.isSending}
      isMentionValid={draft.isMentionValid}
      placeholder={intl.formatMessage({
        id: 'suite-page-organization-stream-activity-main-comment-placeholder',
        defaultMessage: 'Add a comment...',
      })}
      renderPhoto={({ size }) => (
        <UserPhoto diameter={size} userFullName={formatUserName(user)} userPhotoUrl={user?.photoUrl} />
      )}
      text={draft.text}
      onCommentNewChange={draft.write}
      onCommentNewSubmit={() => {
        Keyboard.dismiss();
        draft.send();
      }}
      onFocus={requireSignIn}
    />
  );
}

const styles = StyleSheet.create({ card: { paddingTop: 8 } });
