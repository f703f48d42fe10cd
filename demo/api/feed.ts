/*
 * Serves a location's stream from the shared world object: posts, comments, likes, hashtags, link
 * previews and uploads. Most routes look up a record with findPost or findComment, check the
 * caller, change the world and answer with a record that showPost or showComment shapes for the
 * viewer. A file has to be announced through the upload route before a new post can name its key,
 * because findMedia looks for new files in world.postMedia. New posts and comments pass through
 * writePost and writeComment, which store the record first and then notify people through tell.
 */
import type { FeedComment, FeedLike, FeedPost, Mention } from '../../src/rules/records/feed.ts';
import type { MediaItem } from '../../src/rules/records/media.ts';
import { type Call, createFamily, type Fields, fieldsOf, queryOf, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { page } from '../paging.ts';
import {
  requireFeature,
  permissionError,
  requireVisible,
  roleAt,
  requireCaller,
  getCaller,
} from '../permissions.ts';
import { type Push, sendPush } from '../push.ts';
import { Refusal, requireFound } from '../refusals.ts';
import { announceUpload, uploadedUrl } from '../storage.ts';
import { createPreview, makeComment, makePost, type StoredComment, type StoredPost } from '../world/feed.ts';
import type { Person } from '../world/people.ts';
import type { World } from '../world/world.ts';
import { translate } from './translations.ts';
import { findAnybody, fullName, showUser } from './users.ts';

/**
 * 50 × 1024 × 1024 = 52,428,800, the limit handed to announceUpload for images and videos alike.
 */
const MEDIA_SIZE = 50 * 1024 * 1024;

export const feed = createFamily();

feed.get('/posts/v1', (c) => {
  const { id } = requireFeature(c, queryOf(c, 'locationRef'), 'stream');
  const hashtag = c.req.query('hashtag');
  // The query carries the tag without its hash sign, and it has to equal a whole tag: yoga finds
  // #yoga but not #yogaclub. Without a tag, all posts of the location stay in.
  const posts = c.env.world.posts.filter(
    (post) => post.locationRef === id && (!hashtag || hashtagsOf(post).includes(`#${hashtag}`)),
  );
  return c.json(
    page(c, 'posts', posts, {
      // The pinned digit leads the sort key and so outranks the date: a pinned post from January
      // comes before an unpinned one from June. The id at the end keeps the order definite when
      // two posts share a date.
      by: ({ createDate, id: postId, pinned }) => `${pinned ? 1 : 0} ${createDate} ${postId}`,
      newestFirst: true,
      size: 8,
      show: (post) => showPost(c, post),
    }),
  );
});

feed.post('/posts/v1', async (c) => {
  const author = requireCaller(c);
  const sent = await readBody(c, 'post');
  // One lookup gives both the location's id and the rule on who may post, which requireVisible
  // then applies to the caller.
  const { id, streamPostPermissionType } = requireFeature(c, textOf(sent, 'locationRef'), 'stream');
  requireVisible(c, id, streamPostPermissionType);
  const post = writePost(c.env.network, author, id, readContent(c, sent));
  return c.json({ post: showPost(c, post) });
});

feed.get('/posts/v1/:id', (c) => c.json({ post: showPost(c, findPost(c)) }));

feed.put('/posts/v1/:id', async (c) => {
  const post = findPost(c);
  if (post.userRef !== requireCaller(c).user.id) throw permissionError();
  // Passing the present media as known lets a file stay in the post by its key alone. Content is
  // checked in full before the post is touched, so a refused edit changes nothing.
  const content = readContent(c, await readBody(c, 'post'), post.media);
  // Removes the preview unless sent again.
  Object.assign(post, { og: undefined }, content);
  return c.json({ post: showPost(c, post) });
});

feed.delete('/posts/v1/:id', (c) => {
  const { id, locationRef, userRef } = findPost(c);
  const { world } = c.env;
  const person = requireCaller(c);
  // The role is taken at the post's own location, so being an admin elsewhere does not help.
  const isAdmin = roleAt(world, person, locationRef) === 'ADMIN_ROLE_TYPE';
  if (userRef !== person.user.id && !isAdmin) throw permissionError();
  world.posts = world.posts.filter((post) => post.id !== id);
  // Comments point to their post by id only, so they have to be removed along with it or they
  // would stay in the world without a post.
  world.comments = world.comments.filter(({ postRef }) => postRef !== id);
  return c.body(null, 204);
});

feed.get('/posts/v1/:id/likes', (c) => {
  const likes = findPost(c).likedBy.map((userRef): FeedLike => ({
    membership: { user: showUser(c.env.world, getCaller(c), userRef) },
  }));
  return c.json({ likes });
});

feed.post('/posts/v1/:id/likes', (c) => like(c, findPost(c), true));
feed.delete('/posts/v1/:id/likes', (c) => like(c, findPost(c), false));

feed.get('/posts/v1/:id/comments', (c) => {
  const { id, locationRef } = findPost(c);
  requireFeature(c, locationRef, 'streamComments');
  // The filter makes a new array, so sorting in place does not reorder the world's own comments.
  // ISO dates compare correctly as text.
  const comments = c.env.world.comments
    .filter(({ postRef }) => postRef === id)
    .sort((one, other) => (one.createDate < other.createDate ? 1 : -1));
  return c.json({ comments: comments.map((comment) => showComment(c, comment)) });
});

feed.post('/comments/v1', async (c) => {
  const author = requireCaller(c);
  const sent = await readBody(c, 'comment');
  const post = findPost(c, textOf(sent, 'postRef'));
  requireVisible(
    c,
    post.locationRef,
    requireFeature(c, post.locationRef, 'stream').streamCommentPermissionType,
  );
  const text = textOf(sent, 'text');
  if (text.trim() === '') throw new Refusal(400, undefined, 'The comment is empty.');
  // A reply names the comment it answers. That comment is looked up before anything is written, so
  // an unknown id stores no reply.
  const commentRef =
    sent.commentRef === undefined ? undefined : findComment(c, textOf(sent, 'commentRef')).id;
  const comment = writeComment(c.env.network, author, post, { text, ...(commentRef && { commentRef }) });
  return c.json({ comment: showComment(c, comment) });
});

feed.delete('/comments/v1/:id', (c) => {
  const comment = findComment(c);
  if (comment.userRef !== requireCaller(c).user.id) throw permissionError();
  c.env.world.comments = c.env.world.comments.filter((other) => other !== comment);
  return c.body(null, 204);
});

feed.post('/comments/v1/:id/likes', (c) => like(c, findComment(c), true));
feed.delete('/comments/v1/:id/likes', (c) => like(c, findComment(c), false));

feed.post('/v1.0/posts/:id/report', (c) => {
  requireCaller(c);
  findPost(c);
  return c.body(null, 204);
});

feed.get('/v1.0/posts/:id/translation', (c) =>
  c.json({ text: translate(findPost(c).text, queryOf(c, 'locale')) }),
);

feed.get('/v1.0/hashtags', (c) => {
  const { id } = requireFeature(c, queryOf(c, 'organizationRef'), 'stream');
  const counts = new Map<string, number>();
  for (const post of c.env.world.posts) {
    if (post.locationRef !== id) continue;
    // A tag occurs once per post in hashtagsOf, so this counts posts and not uses: one post with
    // #yoga twice adds 1.
    for (const hashtag of hashtagsOf(post)) counts.set(hashtag, (counts.get(hashtag) ?? 0) + 1);
  }
  // Most used first. The sort is stable, so tags with equal counts stay in the order in which the
  // posts introduced them.
  const hashtags = [...counts].sort(([, one], [, other]) => other - one).map(([hashtag]) => ({ hashtag }));
  return c.json({ hashtags });
});

feed.get('/v1.0/og', (c) => {
  requireCaller(c);
  const og = createPreview(c.env.network.url, queryOf(c, 'url'));
  if (og === undefined) throw new Refusal(502, undefined, 'The linked page does not answer.');
  return c.json({ og });
});

/** Also for videos. */
feed.post('/v1.0/images/upload_url', async (c) => {
  requireCaller(c);
  const { height, type, width } = await readBody(c, 'image');
  const image = announceUpload(c.env.network, 'feed', { type, maxSize: MEDIA_SIZE });
  // The record is stored without a url, which findMedia fills in from the key when a post uses the
  // file.
  c.env.world.postMedia.push({
    key: image.key,
    url: '',
    mime: String(type),
    width: Number(width),
    height: Number(height),
  });
  return c.json({ image });
});

export function createFeedControls(network: DemoNetwork) {
  return {
    // Writes in the name of the given person without a request, so the route's feature and
    // permission checks do not run here. The post's author is still notified.
    writeComment({ from, postId, text }: { from: string; postId: string; text: string }): StoredComment {
      const post = requireFound(
        network.world.posts.find(({ id }) => id === postId),
        'The post',
      );
      return writeComment(network, findAnybody(network.world, from), post, { text });
    },
  };
}

type Content = Partial<Pick<StoredPost, 'media' | 'og' | 'text'>>;

/**
 * Turns a sent post into fields ready to be merged. Text may be blank if there is at least one
 * file, and the other way round. The og key is left out when none was sent, so spreading or
 * assigning the result does not overwrite anything with it.
 */
function readContent(c: Call, sent: Fields, known: MediaItem[] = []): Content {
  const text = textOf(sent, 'text');
  const media = Array.isArray(sent.media) ? sent.media.map((item) => findMedia(c, item, known)) : [];
  if (text.trim() === '' && media.length === 0) throw new Refusal(400, undefined, 'The post is empty.');
  const og = sent.og === undefined ? undefined : fieldsOf(sent.og, 'og');
  return { text, media, ...(og && { og: og as StoredPost['og'] }) };
}

/**
 * Only the key is taken from the sent item; size, type and url come from stored records. Files
 * already in the post win over announced ones, and a key found in neither is refused.
 */
function findMedia(c: Call, item: unknown, known: MediaItem[]): MediaItem {
  const key = textOf(fieldsOf(item, 'media'), 'key');
  const kept = known.find((media) => media.key === key);
  if (kept) return kept;
  const media = requireFound(
    c.env.world.postMedia.find((announced) => announced.key === key),
    'The file',
  );
  return { ...media, url: uploadedUrl(c.env.network, key) };
}

function writePost(network: DemoNetwork, author: Person, locationRef: string, content: Content): StoredPost {
  const { world } = network;
  // Content is spread first, so the id, date, location and author set below cannot be replaced by
  // it.
  const post = makePost({
    ...content,
    id: network.createId('post'),
    createDate: new Date().toISOString(),
    locationRef,
    userRef: author.user.id,
  });
  world.posts.push(post);
  for (const { organizationRef, userRef } of world.memberships) {
    // Skips other locations, memberships without a user, and the author, who needs no notice of
    // their own post.
    if (organizationRef !== locationRef || !userRef || userRef === author.user.id) continue;
    tell(network, userRef, post, { type: 'STREAM_POST_PUSH', title: fullName(author), body: post.text });
  }
  return post;
}

/**
 * Shared by the comment route and the demo controls. Callers have to check permissions and text
 * beforehand, since nothing is refused here. Commenting on one's own post notifies nobody.
 */
function writeComment(
  network: DemoNetwork,
  author: Person,
  post: StoredPost,
  content: Pick<StoredComment, 'commentRef' | 'text'>,
): StoredComment {
  const comment = makeComment({
    ...content,
    id: network.createId('comment'),
    postRef: post.id,
    createDate: new Date().toISOString(),
    userRef: author.user.id,
  });
  network.world.comments.push(comment);
  if (post.userRef !== author.user.id) {
    const push = { type: 'STREAM_POST_COMMENT_PUSH', title: fullName(author), body: comment.text };
    tell(network, post.userRef, post, push);
  }
  return comment;
}

/**
 * Leaves a badge and sends a push for the same post, so that both lead to it. The type is split
 * off because it belongs in the push's action, next to the ids, and not beside title and body.
 */
function tell(
  network: DemoNetwork,
  userRef: string,
  { id: activityId, locationRef: organizationId }: StoredPost,
  { type, ...push }: Omit<Push, 'action'> & { type: string },
): void {
  network.world.badges.push({
    userRef,
    type: 'activity',
    organizationRef: organizationId,
    activityRef: activityId,
  });
  sendPush(network, userRef, { ...push, action: { type, activityId, organizationId } });
}

/**
 * Works for posts and comments, as both keep likedBy. The user is removed first and then added
 * again if needed, so repeating a like or an unlike does no harm: with [a, b], a like from a gives
 * [b, a], still two likes.
 */
function like(c: Call, record: { likedBy: string[] }, isLiked: boolean): Response {
  const { user } = requireCaller(c);
  const others = record.likedBy.filter((id) => id !== user.id);
  record.likedBy = isLiked ? [...others, user.id] : others;
  return c.body(null, 204);
}

/**
 * Takes the id from the path unless one is given. Checking the stream feature here covers each
 * route that gets its post this way, so a new route should use it too rather than search
 * world.posts.
 */
function findPost(c: Call, postId = c.req.param('id')): StoredPost {
  const post = requireFound(
    c.env.world.posts.find(({ id }) => id === postId),
    'The post',
  );
  requireFeature(c, post.locationRef, 'stream');
  return post;
}

function findComment(c: Call, commentId = c.req.param('id')): StoredComment {
  return requireFound(
    c.env.world.comments.find(({ id }) => id === commentId),
    'The comment',
  );
}

/**
 * Takes likedBy out of the record, so the answer holds the number of likes and the viewer's own
 * but not the list of ids. The number of comments is counted afresh on each call and cannot go
 * stale.
 */
function showPost(c: Call, { likedBy, ...post }: StoredPost): FeedPost {
  const { world } = c.env;
  const viewer = getCaller(c);
  const user = showUser(world, viewer, post.userRef);
  const isHere = world.memberships.some(
    ({ organizationRef, userRef }) => organizationRef === post.locationRef && userRef === user.id,
  );
  return {
    ...post,
    user,
    // Former members have no membership.
    ...(isHere && { membership: { user } }),
    ...showLikes(likedBy, viewer),
    comments: world.comments.filter(({ postRef }) => postRef === post.id).length,
  };
}

function showComment(c: Call, { likedBy, userRef, ...comment }: StoredComment): FeedComment {
  const { world } = c.env;
  const viewer = getCaller(c);
  return {
    ...comment,
    membership: { user: showUser(world, viewer, userRef) },
    mentions: findMentions(world, comment.text),
    ...showLikes(likedBy, viewer),
  };
}

/**
 * Without a signed-in viewer, liked is false while the number of likes is still shown.
 */
function showLikes(likedBy: string[], viewer: Person | undefined) {
  return { liked: viewer !== undefined && likedBy.includes(viewer.user.id), likes: likedBy.length };
}

/**
 * Goes through the people rather than the matches, so someone mentioned twice is listed once, ids
 * that belong to nobody drop out, and the order is that of world.people.
 */
function findMentions(world: World, text: string): Mention[] {
  const ids = [...text.matchAll(/@([a-z0-9_-]+)/g)].map(([, id]) => id);
  return world.people
    .filter(({ user }) => ids.includes(user.id))
    .map((person) => ({ id: person.user.id, value: fullName(person) }));
}

/**
 * Letters, marks and digits of any script count, as does the underscore: "#yoga, #yoga #été!"
 * gives #yoga and #été. Without a tag, match returns null, which Set turns into an empty list.
 */
function hashtagsOf({ text }: StoredPost): string[] {
  return [...new Set(text.match(/#[\p{L}\p{M}\p{N}_]+/gu))];
}
