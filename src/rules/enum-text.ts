import type { AppIntl, Message } from './intl.ts';

/**
 * Makes the function that turns a server enumeration into its text. A value outside the table gives nothing, and a
 * line in the log: servers learn new values before apps do.
 */
export function enumText(name: string, table: Record<string, Message>) {
  const find = enumValue(name, table);
  return (intl: AppIntl, value: string | null | undefined): string | undefined => {
    const message = find(value);
    return message && intl.formatMessage(message);
  };
}

/** As `enumText`, for tables of anything else: icons, colours, unit names. */
export function enumValue<Value>(name: string, table: Record<string, Value>) {
  return (value: string | null | undefined): Value | undefined => {
    // Own keys only: "constructor" from outside is no entry.
    if (value != null && Object.hasOwn(table, value)) return table[value];
    console.warn(`A \`${name}\` method received an unexpected \`case\` value:`, value);
    return undefined;
  };
}
