import { isolateText, type AppIntl } from './intl.ts';

/** Joins the texts that are present: "Desk 4, 2 seats". */
export function joinTexts(intl: AppIntl, texts: (string | null | undefined)[]): string {
  const present = texts.flatMap((text) => text || []);
  if (intl.locale !== 'ar' || present.length < 2) return present.join(', ');
  // A Latin name at the start would turn the line left to right and misplace the number of seats.
  return `\u200f${present.map(isolateText).join('،\u200f ')}`;
}

/** "Own desk × 2", with no-break spaces. */
export function withQuantity(name: string, quantity: number | null | undefined): string {
  return quantity && quantity > 1 ? `${name}\u00a0×\u00a0${quantity}` : name;
}

/** "Quantity: 2" */
export function labelText(intl: AppIntl, label: string, text: string | number): string {
  return `${label}${intl.locale === 'fr' ? '\u00a0' : ''}: ${text}`;
}
