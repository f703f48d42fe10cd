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

/**
 * Themes the library's menus and dialogs. It wraps each of them, not the app, so that the library loads only
 * when a member first opens one.
 */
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
      outlineVariant: theme.surfaceVariant,
      surfaceDisabled: theme.onSurface12,
      onSurfaceDisabled: theme.onSurface38,
      inverseSurface: theme.onSurface,
      inverseOnSurface: theme.surface,
      inversePrimary: theme.primaryContainer,
      elevation: {
        level0: 'transparent',
        level1: theme.surfaceContainerLow,
        level2: theme.surfaceContainer,
        level3: theme.surfaceContainerHigh,
        level4: theme.surfaceContainerHigh,
        level5: theme.surfaceContainerHighest,
      },
    },
  };
}

const styles = fontMaterialStyles;
const fonts = configureFonts({
  config: {
    displayMedium: styles.textAppearanceDisplayMedium,
    headlineLarge: styles.textAppearanceHeadlineLarge,
    headlineSmall: styles.textAppearanceHeadlineSmall,
    titleLarge: styles.textAppearanceTitleLarge,
    titleMedium: styles.textAppearanceTitleMedium,
    titleSmall: styles.textAppearanceTitleSmall,
    labelLarge: styles.textAppearanceLabelLarge,
    labelMedium: styles.textAppearanceLabelMedium,
    labelSmall: styles.textAppearanceLabelSmall,
    bodyLarge: styles.textAppearanceBodyLarge,
    bodyMedium: styles.textAppearanceBodyMedium,
    bodySmall: styles.textAppearanceBodySmall,
  },
});
