import type { Network } from './records/networks.ts';

type BrandBackground = { top: string; bottom: string };

export function getBrandBackground({
  themeBackgroundColorTop: top,
  themeBackgroundColorBottom: bottom,
}: Pick<Network, 'themeBackgroundColorTop' | 'themeBackgroundColorBottom'>): BrandBackground | undefined {
  return isHexColor(top) && isHexColor(bottom) ? { top, bottom } : undefined;
}

function isHexColor(value: unknown): value is string {
  return typeof value === 'string' && /^#([\da-f]{3}|[\da-f]{6})$/i.test(value);
}
