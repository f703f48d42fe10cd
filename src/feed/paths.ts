import { fillPath } from '#/rules/paths';
import type { FeedPost } from '#/rules/records/feed';

export function getPostHref(
  { id, locationRef }: Pick<FeedPost, 'id' | 'locationRef'>,
  opening?: { focusNewComment?: true; scrollToComments?: true },
): string {
  return fillPath('/suite/organizations/:locationRef/feed/posts/:id', { id, locationRef }, opening);
}

/** `hashtag` has no "#". */
export function getHashtagHref(locationRef: string, hashtag: string): string {
  return fillPath('/suite/organizations/:locationRef/feed/hashtag/:hashtag', { hashtag, locationRef });
}
