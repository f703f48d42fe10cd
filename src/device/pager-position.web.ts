import { isRightToLeft } from './direction';

/** Browsers count from the first page, below 0 in Arabic. */
export function getPagePosition({ page, width }: { page: number; count: number; width: number }): number {
  return page === 0 ? 0 : (isRightToLeft() ? -page : page) * width;
}
