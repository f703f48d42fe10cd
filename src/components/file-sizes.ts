/** 1536 -> "1 KB": what a card says of its file. */
export function formatSize(size: number): string {
  if (size < 1024) return `${size} B`;
  if (size < 1024 ** 2) return `${Math.floor(size / 1024)} KB`;
  return `${Math.floor(size / 1024 ** 2)} MB`;
}
