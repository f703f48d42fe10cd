import type * as Phone from './formatters';

export const installFormatters: typeof Phone.installFormatters = async () => {};
