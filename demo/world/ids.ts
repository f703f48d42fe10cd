/** Makes a readable id: "room-una-corda". Non-Latin titles need one of their own. */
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
