export type MediaItem = { key?: string; url: string; mime?: string; width?: number; height?: number };
