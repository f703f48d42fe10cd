/** "room-una-corda": an identifier that says what it is. Titles in other scripts need one of their own. */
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
