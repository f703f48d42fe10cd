/** Whether the platform has a text as it was typed. It may trim one, and give an emptied one back as none. */
export function isSameText(stored: string | null | undefined, typed: string | null | undefined): boolean {
  return (stored ?? '').trim() === (typed ?? '').trim();
}
