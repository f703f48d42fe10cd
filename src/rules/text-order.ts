/** By code units and not as a language sorts: the order stays the same when the interface changes its language. */
export function compareTexts(a: string, b: string): number {
  return a < b ? -1 : a > b ? 1 : 0;
}
