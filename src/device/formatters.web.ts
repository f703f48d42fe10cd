import type * as Phone from './formatters';

/** Browsers have every formatter and its data. */
export const installFormatters: typeof Phone.installFormatters = async () => {};
