/** 1536 gives "1 KB". */
export function formatSize(size: number): string {
  if (size < 1024) return `${size} B`;
  if (size < 1024 ** 2) return `${Math.floor(size / 1024)} KB`;
  return `${Math.floor(size / 1024 ** 2)} MB`;
}

const UNITS = ['B', 'KB', 'MB', 'GB', 'TB', 'PB', 'EB', 'ZB', 'YB'];

/** 1536 gives "1.5 KB". */
export function formatByteSize(bytes: number): string {
  if (!(bytes >= 1)) return '0 B';
  const power = Math.min(Math.floor(Math.log(bytes) / Math.log(1024)), UNITS.length - 1);
  return `${Number((bytes / 1024 ** power).toFixed(2))} ${UNITS[power]}`;
}
