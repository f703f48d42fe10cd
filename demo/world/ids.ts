/** Such as "room-una-corda". A title without Latin letters needs an id of its own. */
export function createId(kind: string, title: string): string {
  const words = title
    .toLowerCase()
    .replaceAll('ß', 'ss')
    .normalize('NFD')
    .replace(/[^a-z0-9 -]/g, '')
    .split(/[ -]+/)
    .filter((word) => word !== kind && word !== 'the');
  return [kind, ...words].join('-');
}
