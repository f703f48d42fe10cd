import type { MediaItem } from './media.ts';
import type { User } from './users.ts';

export type FeedPost = {
  id: string;
  /** Markdown with hashtags. */
  text?: string | null;
  locale?: string | null;
  pinned?: boolean;
  createDate: string;
  locationRef: string;
  userRef: string;
  user?: User | null;
  membership?: { user?: User | null } | null;
  og?: Og | null;
  media?: MediaItem[] | null;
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
  membership?: { user?: User | null } | null;
  liked?: boolean;
  likes?: number;
};

/** A member's id and name. */
export type Mention = { id: string | number; value?: string | null };

export type FeedLike = { membership?: { user?: User | null } | null };
