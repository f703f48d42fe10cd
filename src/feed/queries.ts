import { useState } from 'react';

import { fillPath } from '#/rules/paths';
import type { FeedComment, FeedLike, FeedPost, Og } from '#/rules/records/feed';
import { isSameText } from '#/rules/same-text';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useAccountUserId } from '#/shell/queries';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';
import { isGone, useSendOnce } from '#/shell/sending';

/** Path of a location's feed, or of its posts with a hashtag, given without "#". */
export function getFeedUrl({ hashtag, locationRef }: { hashtag?: string; locationRef: string }): string {
  return fillPath('/feed/posts/v1', {}, { hashtag: hashtag || undefined, locationRef });
}

/** The posts of a feed. */
export function useFeed(listPath: string | null) {
  return usePagedItems<FeedPost>(listPath, 'posts');
}

/** The most used hashtags of a location, with "#". Empty without access. */
export function useHashtags({ hasAccess, organizationId }: { hasAccess: boolean; organizationId: string }) {
  const path = fillPath('/feed/v1.0/hashtags', {}, { organizationRef: organizationId });
  const query = useQuery<ListAnswer<'hashtags', { hashtag: string }>>(hasAccess ? path : null);
  return extendQuery(query, { hashtags: (query.data?.hashtags ?? []).map(({ hashtag }) => hashtag) });
}

export function usePost({ organizationId, postId }: { organizationId: string; postId: string }) {
  return useRecord<FeedPost>({
    path: getPostPath(postId),
    name: 'post',
    id: postId,
    list: { path: getFeedUrl({ locationRef: organizationId }), name: 'posts' },
    locationId: organizationId,
  });
}

/** The comments of a post, the newest first. Empty without access. */
export function useComments({ hasAccess, postId }: { hasAccess: boolean; postId: string }) {
  const path = getCommentsPath(postId);
  const query = useQuery<Comments>(hasAccess ? path : null);
  const userId = useAccountUserId();
  const { doOnce, sendOnce } = useSendOnce();
  const { addRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost } = useNetworkFetchers();
  // Deleted optimistically; they reappear if the request fails.
  const [leavingIds, setLeavingIds] = useState<string[]>([]);
  const read = async () => (await fetchNetworkGet<Comments>(path)).comments ?? [];

  return extendQuery(query, {
    isLoaded: query.data !== undefined,
    comments: (query.data?.comments ?? []).filter(({ id }) => !leavingIds.includes(id)),
    async sendComment(comment: Pick<FeedComment, 'commentRef' | 'text'>) {
      const body = { comment: { ...comment, postRef: postId, type: 'comment' } };
      const sent = await sendOnce({
        what: body,
        send: async () =>
          (await fetchNetworkPost<{ comment?: FeedComment } | undefined>('/feed/comments/v1', body))?.comment,
        find: async (isNew) =>
          (await read()).find(
            ({ createDate, membership, text }) =>
              membership?.user?.id === userId && isSameText(text, comment.text) && isNew(createDate),
          ),
        // Without cached comments there is no list to add it to.
        moves: query.data ? [] : ['feed'],
      });
      addRecord(path, 'comments', sent, { at: 'start' });
    },
    async deleteComment(id: string) {
      setLeavingIds((before) => [...before, id]);
      try {
        await doOnce({
          what: ['delete', id],
          send: () => fetchNetworkDelete(fillPath('/feed/comments/v1/:id', { id })),
          isDone: async () => (await read()).every((comment) => comment.id !== id),
          moves: [],
        });
        removeRecord(path, 'comments', id);
      } finally {
        setLeavingIds((before) => before.filter((other) => other !== id));
      }
    },
  });
}

type Comments = ListAnswer<'comments', FeedComment>;

export function useLikes(postId: string) {
  return useQuery<ListAnswer<'likes', FeedLike>>(fillPath('/feed/posts/v1/:id/likes', { id: postId }));
}

/** Changes posts and likes, also in every cached list. */
export function useFeedRequests() {
  const userId = useAccountUserId();
  const { doOnce, sendOnce } = useSendOnce();
  const { changeInOwnAnswer, changeRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();

  const readPost = async (id: string) =>
    (await fetchNetworkGet<{ post?: FeedPost | null }>(getPostPath(id))).post ?? undefined;
  const changePost = (id: string, change: (post: FeedPost) => FeedPost) => {
    changeRecord<FeedPost>(POSTS_PATH, 'posts', id, change);
    changeInOwnAnswer<FeedPost>(getPostPath(id), 'post', change);
  };
  const sendLike = (
    path: string,
    isLiked: boolean,
    read: () => Promise<{ liked?: boolean } | null | undefined>,
  ) =>
    doOnce({
      // Queues this item's requests.
      what: path,
      send: () => (isLiked ? fetchNetworkPost(path) : fetchNetworkDelete(path)),
      isDone: async () => Boolean((await read())?.liked) === isLiked,
      // Updated in the cache already.
      moves: [],
    });

  return {
    changePost,
    likePost: (id: string, isLiked: boolean) =>
      sendLike(fillPath('/feed/posts/v1/:id/likes', { id }), isLiked, () => readPost(id)),
    changeComment({ id, postRef }: FeedComment, change: (comment: FeedComment) => FeedComment) {
      changeRecord<FeedComment>(getCommentsPath(postRef), 'comments', id, change);
    },
    likeComment: ({ id, postRef }: FeedComment, isLiked: boolean) =>
      sendLike(fillPath('/feed/comments/v1/:id/likes', { id }), isLiked, async () => {
        const { comments } = await fetchNetworkGet<Comments>(getCommentsPath(postRef));
        return comments?.find((comment) => comment.id === id);
      }),
    /** Without `sendOnce`: a report can't be looked up. */
    reportPost: (id: string) => fetchNetworkPost(fillPath('/feed/v1.0/posts/:id/report', { id })),
    async deletePost(id: string) {
      await doOnce({
        what: ['delete', id],
        send: () => fetchNetworkDelete(getPostPath(id), {}),
        isDone: () => isGone(() => readPost(id)),
        moves: [],
      });
      removeRecord(POSTS_PATH, 'posts', id);
    },
    async createPost(locationRef: string, { og, media, text }: PostContent) {
      const post = { locationRef, og, media: media.map(({ key, url }) => ({ key, url })), text };
      await sendOnce<object>({
        what: post,
        async send() {
          const answer = await fetchNetworkPost<object | null | undefined>(NEW_POST_PATH, { post });
          // No content is a success, too.
          return answer === undefined ? {} : answer;
        },
        async find(isNew) {
          const { posts } = await fetchNetworkGet<ListAnswer<'posts', FeedPost>>(getFeedUrl({ locationRef }));
          return posts?.find(
            (other) => other.userRef === userId && isSameText(other.text, text) && isNew(other.createDate),
          );
        },
        moves: ['feed'],
      });
    },
    /** Sends the whole post. */
    async editPost(post: FeedPost, { og, media, text }: PostContent) {
      const body = { post: { ...post, og, media: media.map(({ key }) => ({ key })), text } };
      const edited = await sendOnce({
        what: body,
        send: async () =>
          (await fetchNetworkPut<{ post?: FeedPost } | undefined>(getPostPath(post.id), body))?.post,
        async find() {
          const now = await readPost(post.id);
          return now && describe(now) === describe(body.post) ? now : undefined;
        },
        moves: [],
      });
      changePost(post.id, () => edited);
    },
    /** Fetches the preview of a link. */
    async fetchPreview(url: string): Promise<Og | undefined> {
      // The post waits for the preview, and some pages never respond.
      const answer = await fetchNetworkGet<{ og?: Og }>(fillPath('/feed/v1.0/og', {}, { url }), {
        timeout: 15_000,
      });
      return answer?.og;
    },
  };
}

/** A post's content. Without `og` it has no preview. */
export type PostContent = { og?: Og; media: { key?: string; url?: string }[]; text: string };

/** A post's editable fields as one text, to compare. */
function describe({
  media,
  og,
  text,
}: { media?: { key?: string }[] | null } & Pick<FeedPost, 'og' | 'text'>) {
  return JSON.stringify([text?.trim() ?? '', (media ?? []).map(({ key }) => key), og?.url ?? '']);
}

const NEW_POST_PATH = '/feed/posts/v1';
/** Prefix of the paths of all lists of posts. */
const POSTS_PATH = `${NEW_POST_PATH}?`;
const getPostPath = (id: string) => fillPath('/feed/posts/v1/:id', { id });
const getCommentsPath = (id: string) => fillPath('/feed/posts/v1/:id/comments', { id });
