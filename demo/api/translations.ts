/**
 * The platform translates by machine. This network can't, so it marks each paragraph with the language in
 * which it should be: enough to see that the right text was asked for in the right language.
 */
export function translate(text: string | null | undefined, locale: string): string {
  const paragraphs = (text ?? '').split('\n\n').filter((paragraph) => paragraph.trim() !== '');
  return paragraphs.map((paragraph) => `${paragraph}\n\n*(${locale})*`).join('\n\n');
}
