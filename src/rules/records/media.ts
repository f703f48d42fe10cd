/** A picture or video of a location, post or product. */
export type MediaItem = { key?: string; url: string; mime?: string; width?: number; height?: number };
