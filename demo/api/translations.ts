/** Marks each paragraph with the language, so that tests see which text was requested in which language. */
export function translate(text: string | null | undefined, locale: string): string {
  const paragraphs = (text ?? '').split('\n\n').filter((paragraph) => paragraph.trim() !== '');
  return paragraphs.map((paragraph) => `${paragraph}\n\n*(${locale})*`).join('\n\n');
}
