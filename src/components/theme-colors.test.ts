import { describe, expect, test } from 'vitest';

import { getRipple10Color, getRipple32Color, getThemeDefaultByScheme } from './theme-colors';

describe('getThemeDefaultByScheme', () => {
  const themeAccentColor = '#2d6a6a';
  const light = getThemeDefaultByScheme({ colorScheme: 'light', themeAccentColor });
  const dark = getThemeDefaultByScheme({ colorScheme: 'dark', themeAccentColor });

  test('gives the roles of a tonal-spot scheme', () => {
    expect(light).toMatchObject({
      primary: '#006a6a',
      onPrimary: '#ffffff',
      surface: '#f4fbfa',
      error: '#ba1a1a',
    });
    expect(dark).toMatchObject({ primary: '#80d5d4', surface: '#0e1514' });
  });

  test('is dark only for "dark"', () => {
    for (const colorScheme of [undefined, null, 'unspecified']) {
      expect(getThemeDefaultByScheme({ colorScheme, themeAccentColor })).toEqual(light);
    }
  });

  test('writes roles in lower case and translucent variants in upper case', () => {
    expect(Object.values(light).filter((color) => /^#[0-9a-f]{6}$/.test(color))).toHaveLength(28);
    expect(light.onSurface).toBe('#161d1d');
    expect(light.onSurface12).toBe('#161D1D1F');
    expect(light.onSurface38).toBe('#161D1D61');
    expect(light.primary5).toBe('#006A6A0D');
  });

  test('accepts a short accent colour and throws for an invalid one', () => {
    expect(getThemeDefaultByScheme({ themeAccentColor: '#abc' })).toEqual(
      getThemeDefaultByScheme({ themeAccentColor: '#aabbcc' }),
    );
    expect(() => getThemeDefaultByScheme({ themeAccentColor: '#12345' })).toThrow();
  });
});

test('a ripple replaces the alpha of its colour', () => {
  expect(getRipple32Color('#161D1D61')).toBe('rgba(22, 29, 29, 0.32)');
  expect(getRipple10Color('#ffffff')).toBe('rgba(255, 255, 255, 0.1)');
});
