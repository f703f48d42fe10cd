/**
 * Fakes the platform's machine translation: marks each paragraph with the target language, which shows that
 * the right text was requested in the right language.
 */
export function translate(text: string | null | undefined, locale: string): string {
  const paragraphs = (text ?? '').split('\n\n').filter((paragraph) => paragraph.trim() !== '');
  return paragraphs.map((paragraph) => `${paragraph}\n\n*(${locale})*`).join('\n\n');
}
