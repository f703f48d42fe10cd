import type { MediaItem } from './media.ts';

/** Something that a location offers by category: a product or a benefit. */
export type Offer = {
  id: string;
  title: string;
  /** Markdown. */
  description?: string | null;
  /** The language of the texts. */
  locale?: string | null;
  media?: MediaItem[] | null;
  categoryRef?: string | null;
  locationRef: string;
  featured?: boolean;
  createDate?: string;
  updateDate?: string;
};

export type OfferCategory = { id: string; title: string };
