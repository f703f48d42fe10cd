import { useState } from 'react';

import { fillPath } from '#/rules/paths';
import type { FeedComment, FeedLike, FeedPost, Og } from '#/rules/records/feed';
import { useEditRecords } from '#/shell/cached-records';
import { useRefetchMoved } from '#/shell/families';
import { useNetworkFetchers } from '#/shell/fetchers';
import { inOrder } from '#/shell/in-order';
import { usePagedItems, type ListAnswer } from '#/shell/pages';
import { useRecord } from '#/shell/records';
import { extendQuery, useQuery } from '#/shell/request-cache';

export function getFeedUrl({ hashtag, locationRef }: { hashtag?: string; locationRef: string }): string {
  return fillPath('/feed/posts/v1', {}, { hashtag: hashtag || undefined, locationRef });
}

export function useFeed(listPath: string | null) {
  return usePagedItems<FeedPost>(listPath, 'posts');
}

/** The hashtags begin with "#". */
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
  });
}

export function useComments({ hasAccess, postId }: { hasAccess: boolean; postId: string }) {
  const path = getCommentsPath(postId);
  const query = useQuery<Comments>(hasAccess ? path : null);
  const { addRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkPost } = useNetworkFetchers();
  const [deletingIds, setDeletingIds] = useState<string[]>([]);

  return extendQuery(query, {
    isLoaded: query.data !== undefined,
    comments: (query.data?.comments ?? []).filter(({ id }) => !deletingIds.includes(id)),
    async sendComment({ commentRef, text }: Pick<FeedComment, 'commentRef' | 'text'>) {
      // The platform refuses replies to a comment that its author has deleted meanwhile.
      const answered = query.data?.comments?.find(({ id }) => id === commentRef);
      const { comment: sent } = await fetchNetworkPost<{ comment: FeedComment }>('/feed/comments/v1', {
        comment: { commentRef: answered?.id, postRef: postId, text, type: 'comment' },
      });
      if (query.data) addRecord(path, 'comments', sent, { at: 'start' });
      else void query.mutate();
    },
    async deleteComment(id: string) {
      setDeletingIds((before) => [...before, id]);
      try {
        await fetchNetworkDelete(fillPath('/feed/comments/v1/:id', { id }));
        removeRecord(path, 'comments', id);
      } finally {
        setDeletingIds((before) => before.filter((other) => other !== id));
      }
    },
  });
}

type Comments = ListAnswer<'comments', FeedComment>;

export function useLikes(postId: string) {
  return useQuery<ListAnswer<'likes', FeedLike>>(fillPath('/feed/posts/v1/:id/likes', { id: postId }));
}

export function useFeedRequests() {
  const refetchMoved = useRefetchMoved();
  const { changeInOwnAnswer, changeRecord, removeRecord } = useEditRecords();
  const { fetchNetworkDelete, fetchNetworkGet, fetchNetworkPost, fetchNetworkPut } = useNetworkFetchers();

  const changePost = (id: string, change: (post: FeedPost) => FeedPost) => {
    changeRecord<FeedPost>(POSTS_PATH, 'posts', id, change);
    changeInOwnAnswer<FeedPost>(getPostPath(id), 'post', change);
  };
  const sendLike = (path: string, isLiked: boolean) =>
    inOrder(path, () => (isLiked ? fetchNetworkPost(path) : fetchNetworkDelete(path)));

  return {
    changePost,
    likePost: (id: string, isLiked: boolean) =>
      sendLike(fillPath('/feed/posts/v1/:id/likes', { id }), isLiked),
    changeComment({ id, postRef }: FeedComment, change: (comment: FeedComment) => FeedComment) {
      changeRecord<FeedComment>(getCommentsPath(postRef), 'comments', id, change);
    },
    likeComment: ({ id }: FeedComment, isLiked: boolean) =>
      sendLike(fillPath('/feed/comments/v1/:id/likes', { id }), isLiked),
    reportPost: (id: string) => fetchNetworkPost(fillPath('/feed/v1.0/posts/:id/report', { id })),
    async deletePost(id: string) {
      // The platform expects a body, although it is empty.
      await fetchNetworkDelete(getPostPath(id), {});
      removeRecord(POSTS_PATH, 'posts', id);
    },
    async createPost(locationRef: string, { og, media, text }: PostContent) {
      const post = { locationRef, og, media: media.map(({ key, url }) => ({ key, url })), text };
      await fetchNetworkPost(NEW_POST_PATH, { post });
      refetchMoved(['feed']);
    },
    async editPost(post: FeedPost, { og, media, text }: PostContent) {
      // The platform expects the whole record, although the demo network accepts less.
      const body = { post: { ...post, og, media: media.map(({ key }) => ({ key })), text } };
      const { post: edited } = await fetchNetworkPut<{ post: FeedPost }>(getPostPath(post.id), body);
      changePost(post.id, () => edited);
    },
    async fetchPreview(url: string): Promise<Og | undefined> {
      // The post waits for the preview, and some pages never respond.
      const answer = await fetchNetworkGet<{ og?: Og }>(fillPath('/feed/v1.0/og', {}, { url }), {
        timeout: 15_000,
      });
      return answer?.og;
    },
  };
}

export type PostContent = { og?: Og; media: { key?: string; url?: string }[]; text: string };

const NEW_POST_PATH = '/feed/posts/v1';
const POSTS_PATH = `${NEW_POST_PATH}?`;
const getPostPath = (id: string) => fillPath('/feed/posts/v1/:id', { id });
const getCommentsPath = (id: string) => fillPath('/feed/posts/v1/:id/comments', { id });
