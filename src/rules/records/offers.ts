import type { MediaItem } from './media.ts';

export type Offer = {
  id: string;
  title: string;
  /** Markdown. */
  description?: string | null;
  locale?: string | null;
  media?: MediaItem[] | null;
  categoryRef?: string | null;
  locationRef: string;
  featured?: boolean;
  createDate?: string;
  updateDate?: string;
};

export type OfferCategory = { id: string; title: string };
