import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';
import { useColorScheme } from 'react-native';

import { build } from '#/device/build';
import { loadIconFont } from '#/device/icon-font';

import { getThemeDefaultByScheme, type ThemeNative } from './theme-colors';

export {
  argbToHexWithOpacity12,
  argbToHexWithOpacity38,
  argbToHexWithOpacity5,
  fixedColors,
  getRipple10Color,
  getRipple32Color,
  getThemeDefaultByScheme,
  type ThemeNative,
} from './theme-colors';

export const ThemeNativeContext = createContext<ThemeNative | null>(null);

export function useThemeNative(): ThemeNative {
  const theme = useContext(ThemeNativeContext);
  if (!theme) throw new Error('A component that needs the theme stands outside ThemeProviderNative.');
  return theme;
}

export function ThemeProviderNative({
  children,
  themeAccentColor = build.colorThemeAccent,
}: {
  children: ReactNode;
  themeAccentColor?: string;
}) {
  const colorScheme = useColorScheme();
  const [accent] = useState(themeAccentColor);
  const theme = getThemeDefaultByScheme({ colorScheme, themeAccentColor: accent });

  useEffect(() => {
    loadIconFont().catch((error: unknown) => console.warn('The icon font did not load:', error));
  }, []);

  return <ThemeNativeContext value={theme}>{children}</ThemeNativeContext>;
}
