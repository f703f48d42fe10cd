import { getPagePosition } from '#/device/pager-position';

export function getPagePositions(count: number, width: number): number[] {
  return Array.from({ length: count }, (_, page) => getPagePosition({ page, count, width }));
}

export function findPageAtRest(positions: number[], scrollX: number): number {
  return positions.findIndex((position) => Math.abs(position - scrollX) < 1);
}
