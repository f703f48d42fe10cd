import type { MediaItem } from '#/rules/records/media';

type Size = { width: number; height: number };

export function isImageMime(mime?: string | null): boolean {
  return /image\/./.test(mime ?? '');
}

export function isVideoMime(mime?: string | null): boolean {
  return /video\/./.test(mime ?? '');
}

export function isImageWithHeightAndWidth<Item extends Partial<MediaItem>>(item: Item): item is Item & Size {
  return isImageMime(item.mime) && hasSize(item);
}

export function isVideoWithHeightAndWidth<Item extends Partial<MediaItem>>(item: Item): item is Item & Size {
  return isVideoMime(item.mime) && hasSize(item);
}

/** Browsers play most QuickTime files, but only as "video/mp4". */
export function getVideoMimeForBrowser(mime: string): string {
  return mime.replace('video/quicktime', 'video/mp4');
}

export function resizeImage(size: Size, box: Size): Size {
  const widthRatio = size.width / box.width;
  const heightRatio = size.height / box.height;
  return widthRatio > heightRatio
    ? { width: box.width, height: size.height / widthRatio }
    : { width: size.width / heightRatio, height: box.height };
}

export function getBackgroundColor({ colors, label }: { colors: readonly string[]; label?: string }): string {
  const code = label ? label.toUpperCase().charCodeAt(0) : 0;
  return colors[code % colors.length] ?? '';
}

export function getFirstLetterToUpper(label: string): string {
  const [first = ''] = label.replace(/[!-/:-@[\]^_`{|}]/g, '');
  return first.toUpperCase();
}

function hasSize(item: Partial<MediaItem>): boolean {
  return typeof item.width === 'number' && typeof item.height === 'number';
}
