import type { MediaItem } from './media.ts';

export type Guide = {
  id: string;
  organizationRef: string;
  title?: string | null;
  /** Markdown; `media` has the sizes of its pictures. */
  description?: string | null;
  locale?: string | null;
  media?: MediaItem[];
};
