import type { AppIntl, Message } from './intl.ts';

/** Unknown values give no text and are logged: the platform may be newer than the app. */
export function enumText(name: string, table: Record<string, Message>) {
  const find = enumValue(name, table);
  return (intl: AppIntl, value: string | null | undefined): string | undefined => {
    const message = find(value);
    return message && intl.formatMessage(message);
  };
}

export function enumValue<Value>(name: string, table: Record<string, Value>) {
  return (value: string | null | undefined): Value | undefined => {
    if (value != null && Object.hasOwn(table, value)) return table[value];
    console.warn(`A \`${name}\` method received an unexpected \`case\` value:`, value);
    return undefined;
  };
}
