import type { MediaItem } from './media.ts';
import type { User } from './users.ts';

/** A post in the feed of a location. */
export type FeedPost = {
  id: string;
  /** Markdown with hashtags; may be empty beside pictures. */
  text?: string | null;
  /** The language of the text. */
  locale?: string | null;
  pinned?: boolean;
  createDate: string;
  locationRef: string;
  userRef: string;
  /** The author. */
  user?: User | null;
  membership?: { user?: User | null } | null;
  og?: Og | null;
  media?: MediaItem[] | null;
  /** By the signed-in member. */
  liked?: boolean;
  likes?: number;
  comments?: number;
};

/** The preview of a link. */
export type Og = { url: string; title?: string | null; image?: string | null };

export type FeedComment = {
  id: string;
  postRef: string;
  /** The comment this one replies to. */
  commentRef?: string | null;
  type?: 'comment';
  /** Members are mentioned as "@" and their id. */
  text?: string | null;
  mentions?: Mention[] | null;
  createDate: string;
  /** The author's. */
  membership?: { user?: User | null } | null;
  /** By the signed-in member. */
  liked?: boolean;
  likes?: number;
};

/** A member mentioned in a comment, and the name to show. */
export type Mention = { id: string | number; value?: string | null };

export type FeedLike = { membership?: { user?: User | null } | null };
