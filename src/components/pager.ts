import { getPagePosition } from '#/device/pager-position';

/** The scroll position of each page in a row that is swiped page by page. */
export function getPagePositions(count: number, width: number): number[] {
  return Array.from({ length: count }, (_, page) => getPagePosition({ page, count, width }));
}

/** The page on which the row rests; -1 between two pages. */
export function findPageAtRest(positions: number[], scrollX: number): number {
  return positions.findIndex((position) => Math.abs(position - scrollX) < 1);
}
