import type { MediaItem } from './media.ts';

/** An article about a location. */
export type Guide = {
  id: string;
  organizationRef: string;
  title?: string | null;
  /** Markdown; takes its pictures from `media` if they are there. */
  description?: string | null;
  locale?: string | null;
  media?: MediaItem[];
};
