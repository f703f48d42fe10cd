/** Creating an `Intl` formatter takes longer than formatting a hundred texts with it. */
export function cacheFormatters<Options extends object, Formatter>(make: (options: Options) => Formatter) {
  const kept = new Map<string, Formatter>();
  return (options: Options): Formatter => {
    let key = '';
    for (const name in options) key += `${name}=${String(options[name])} `;
    let formatter = kept.get(key);
    if (formatter === undefined) {
      formatter = make(options);
      kept.set(key, formatter);
    }
    return formatter;
  };
}

export function makeDateFormatter(
  locale: string,
  { hour12, ...options }: Intl.DateTimeFormatOptions,
): Intl.DateTimeFormat {
  // `hour12` alone lets the formatter pick h24 or h11 in some languages: midnight as 24:00, noon as 0:00 PM.
  if (hour12 !== undefined) options.hourCycle = hour12 ? 'h12' : 'h23';
  // Many phones have other digits for Arabic dates than for the prices beside them.
  options.numberingSystem = 'latn';
  try {
    return new Intl.DateTimeFormat(locale, options);
  } catch (error) {
    // Zones get new names ("Europe/Kyiv") that older phones don't know. The device's zone is the best guess.
    console.warn('The device cannot format dates so:', options, error);
    return new Intl.DateTimeFormat(locale, { ...options, timeZone: undefined });
  }
}
