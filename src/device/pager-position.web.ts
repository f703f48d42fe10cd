import { isRightToLeft } from './direction';

/** How far a row of pages is scrolled at a page. Browsers count from the first page, down in Arabic. */
export function getPagePosition({ page, width }: { page: number; count: number; width: number }): number {
  return page === 0 ? 0 : (isRightToLeft() ? -page : page) * width;
}
