// A phone mirrors the app by its own language; in a browser the page has to say so.
document.documentElement.dir ||= navigator.language.startsWith('ar') ? 'rtl' : 'ltr';

/** Whether the interface runs from right to left. */
export function isRightToLeft(): boolean {
  return document.documentElement.dir === 'rtl';
}
