import { useState } from 'react';

import { fillPath } from '#/rules/paths';
import type { FeedComment, FeedLike, FeedPost, Og } from '#/rules/records/feed';
import { useRefetchFamilies } from '#/shell/cache-resets';
import { useEditRecords } from '#/shell/cached-records';
import { useNetworkFetchers } from '#/shell/fetchers';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';

/** The first page of a location's feed, or of its posts with a hashtag, which is given without its "#". */
export function getFeedUrl({ hashtag, locationRef }: { hashtag?: string; locationRef: string }): string {
  return fillPath('/feed/posts/v1', {}, { hashtag: hashtag || undefined, locationRef });
}

/** The posts of a feed. */
export function useFeed(listPath: string | null) {
  return usePagedItems<FeedPost>(listPath, 'posts');
}

/** The tags that a location uses most, with their "#"; none for those who may not see its feed. */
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

/** The comments of a post, the newest first; none for those who may not see them. */
export function useComments({ hasAccess, postId }: { hasAccess: boolean; postId: string }) {
  const path = getCommentsPath(postId);
  const query = useQuery<ListAnswer<'comments', FeedComment>>(hasAccess ? path : null);
  const { addRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  // Gone for the member already. Those that the platform keeps come back to their places.
  const [leavingIds, setLeavingIds] = useState<string[]>([]);

  return extendQuery(query, {
    isLoaded: query.data !== undefined,
    comments: (query.data?.comments ?? []).filter(({ id }) => !leavingIds.includes(id)),
    async sendComment(comment: Pick<FeedComment, 'commentRef' | 'text'>) {
      const answer = await fetchNetworkPost<{ comment?: FeedComment } | undefined>('/feed/comments/v1', {
        comment: { ...comment, postRef: postId, type: 'comment' },
      }).catch((error: unknown) => {
        // Perhaps only the answer got lost: a comment that is stored shows, and is not sent twice.
        void query.mutate();
        throw error;
      });
      if (query.data && answer?.comment) addRecord(path, 'comments', answer.comment, { at: 'start' });
      else void query.mutate();
    },
    deleteComment: (id: string) => {
      setLeavingIds((before) => [...before, id]);
      return fetchNetworkDelete(fillPath('/feed/comments/v1/:id', { id }))
        .then(() => removeRecord(path, 'comments', id))
        .finally(() => setLeavingIds((before) => before.filter((other) => other !== id)));
    },
  });
}

export function useLikes(postId: string) {
  return useQuery<ListAnswer<'likes', FeedLike>>(getPostLikesPath(postId));
}

export const getPostLikesPath = (id: string) => fillPath('/feed/posts/v1/:id/likes', { id });
export const getCommentLikesPath = (id: string) => fillPath('/feed/comments/v1/:id/likes', { id });

export const getTranslationPath = (id: string, locale: string) =>
  fillPath('/feed/v1.0/posts/:id/translation', { id }, { locale });

/** What can be done with posts and comments. Answers go into the cached lists, which are not asked for again. */
export function useFeedRequests() {
  const { changeRecord, editAnswer, removeRecord, replaceRecord } = useEditRecords();
  const refetchFamilies = useRefetchFamilies();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();
  return {
    sendLike: (likesPath: string, isLiked: boolean) =>
      isLiked ? fetchNetworkPost(likesPath) : fetchNetworkDelete(likesPath),
    /** Changes the post where the member sees it: in a list, or on its own screen. */
    changePost(id: string, listPath: string | undefined, change: (post: FeedPost) => FeedPost) {
      if (listPath) changeRecord<FeedPost>(listPath, 'posts', id, change);
      else editAnswer<{ post: FeedPost }>(getPostPath(id), ({ post }) => ({ post: change(post) }));
    },
    changeComment({ id, postRef }: FeedComment, change: (comment: FeedComment) => FeedComment) {
      changeRecord<FeedComment>(getCommentsPath(postRef), 'comments', id, change);
    },
    reportPost: (id: string) => fetchNetworkPost(fillPath('/feed/v1.0/posts/:id/report', { id })),
    async deletePost(id: string, listPath: string) {
      await fetchNetworkDelete(getPostPath(id), {});
      removeRecord(listPath, 'posts', id);
    },
    createPost: (locationRef: string, { og, media, text }: PostContent) =>
      fetchNetworkPost('/feed/posts/v1', {
        post: { locationRef, og, media: media.map(({ key, url }) => ({ key, url })), text },
      }),
    /** The post goes to the platform whole. */
    async editPost(post: FeedPost, { og, media, text }: PostContent) {
      const answer = await fetchNetworkPut<{ post?: FeedPost } | undefined>(getPostPath(post.id), {
        post: { ...post, og, media: media.map(({ key }) => ({ key })), text },
      });
      const edited = answer?.post;
      // It is saved all the same; how it looks now is to be asked.
      if (!edited) return refetchFamilies(['/feed/posts/']);
      editAnswer(getPostPath(post.id), () => ({ post: edited }));
      replaceRecord('/feed/posts/v1?', 'posts', edited);
    },
    /** What the platform finds behind an address. */
    async fetchPreview(url: string): Promise<Og | undefined> {
      // Until then the post can't be sent, and some pages never answer.
      const patience = new AbortController();
      setTimeout(() => patience.abort(), 15_000);
      const path = fillPath('/feed/v1.0/og', {}, { url });
      const answer = await fetchNetworkGet<{ og?: Og }>(path, { signal: patience.signal });
      return answer?.og;
    },
  };
}

/** What a member writes. A preview that is left out is none. */
export type PostContent = { og?: Og; media: { key?: string; url?: string }[]; text: string };

const getPostPath = (id: string) => fillPath('/feed/posts/v1/:id', { id });
const getCommentsPath = (id: string) => fillPath('/feed/posts/v1/:id/comments', { id });
