import { isRightToLeft } from './direction';

/** Phones measure scroll positions from the left edge, even in Arabic. */
export function getPagePosition({
  page,
  count,
  width,
}: {
  page: number;
  count: number;
  width: number;
}): number {
  return (isRightToLeft() ? count - 1 - page : page) * width;
}
