/** By code units and not as a language sorts: the order stays the same when the interface changes its language. */
export function compareTexts(a: string, b: string): number {
  return a < b ? -1 : a > b ? 1 : 0;
}

type Titled = { title?: string | null };

/** Whatever the case of their letters. The platform may send something without its title. */
export function compareTitles(a: Titled | null | undefined, b: Titled | null | undefined): number {
  return compareTexts((a?.title ?? '').toLowerCase(), (b?.title ?? '').toLowerCase());
}

type Named = Titled & { createDate?: string | null };

/** By title, then the oldest first. */
export function compareByName(a: Named, b: Named): number {
  return compareTitles(a, b) || compareTexts(a.createDate ?? '', b.createDate ?? '');
}
