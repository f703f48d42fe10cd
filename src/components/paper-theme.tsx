import type { ReactNode } from 'react';
import { useColorScheme } from 'react-native';
import {
  configureFonts,
  MD3DarkTheme,
  MD3LightTheme,
  PaperProvider,
  type MD3Theme,
} from 'react-native-paper';

import { fontMaterialStyles } from './fonts';
import { useThemeNative, type ThemeNative } from './theme';

/** Wraps the library's menu and clock, not the app, so that the library loads when one first opens. */
export function PaperThemeProvider({ children }: { children: ReactNode }) {
  const theme = getPaperTheme(useThemeNative(), useColorScheme() === 'dark');
  return <PaperProvider theme={theme}>{children}</PaperProvider>;
}

function getPaperTheme(theme: ThemeNative, isDark: boolean): MD3Theme {
  const base = isDark ? MD3DarkTheme : MD3LightTheme;
  return {
    ...base,
    fonts,
    colors: {
      ...base.colors,
      ...theme,
      onSurfaceDisabled: theme.onSurface38,
      // The menu's background.
      elevation: { ...base.colors.elevation, level2: theme.surfaceContainer },
    },
  };
}

const fonts = configureFonts({
  config: {
    titleMedium: fontMaterialStyles.textAppearanceTitleMedium,
    bodyLarge: fontMaterialStyles.textAppearanceBodyLarge,
    bodySmall: fontMaterialStyles.textAppearanceBodySmall,
  },
});
