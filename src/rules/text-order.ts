/** Compares by code units, so that the order doesn't change with the interface language. */
export function compareTexts(a: string, b: string): number {
  return a < b ? -1 : a > b ? 1 : 0;
}

type Titled = { title?: string | null };

export function compareTitles(a: Titled | null | undefined, b: Titled | null | undefined): number {
  return compareTexts((a?.title ?? '').toLowerCase(), (b?.title ?? '').toLowerCase());
}

type Named = Titled & { createDate?: string | null };

export function compareByName(a: Named, b: Named): number {
  return compareTitles(a, b) || compareTexts(a.createDate ?? '', b.createDate ?? '');
}
