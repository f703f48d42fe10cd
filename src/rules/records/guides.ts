import type { MediaItem } from './media.ts';

/** An article about a location. */
export type Guide = {
  id: string;
  organizationRef: string;
  title?: string | null;
  /** Markdown; its pictures that are in `media` are drawn from there. */
  description?: string | null;
  locale?: string | null;
  media?: MediaItem[];
};
