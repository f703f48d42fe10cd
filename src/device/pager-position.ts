import { isRightToLeft } from './direction';

/** How far a row of pages is scrolled at a page. The phone counts from the left edge, also in Arabic. */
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
