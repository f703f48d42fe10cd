/** Whether the platform stored a text as typed. It may trim texts, and return empty ones as null. */
export function isSameText(stored: string | null | undefined, typed: string | null | undefined): boolean {
  return (stored ?? '').trim() === (typed ?? '').trim();
}
