import { isRightToLeft } from './direction';

/** In Arabic, browsers have scroll positions below 0. */
export function getPagePosition({ page, width }: { page: number; count: number; width: number }): number {
  return page === 0 ? 0 : (isRightToLeft() ? -page : page) * width;
}
