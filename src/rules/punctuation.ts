import { isolateText, type AppIntl } from './intl.ts';

export function joinTexts(intl: AppIntl, texts: (string | null | undefined)[]): string {
  const present = texts.flatMap((text) => text || []);
  if (intl.locale !== 'ar' || present.length < 2) return present.join(', ');
  // Without the marks, a Latin name at the start would turn the whole line left to right.
  return `\u200f${present.map(isolateText).join('،\u200f ')}`;
}

export function withQuantity(name: string, quantity: number | null | undefined): string {
  return quantity && quantity > 1 ? `${name}\u00a0×\u00a0${quantity}` : name;
}

export function labelText(intl: AppIntl, label: string, text: string | number): string {
  return `${label}${intl.locale === 'fr' ? '\u00a0' : ''}: ${text}`;
}
