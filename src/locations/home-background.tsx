import { createContext, useContext, type ReactNode } from 'react';
import { StyleSheet, useColorScheme, View } from 'react-native';

import { fixedColors, getThemeDefaultByScheme, useThemeNative } from '#/components/theme';
import { getBrandBackground } from '#/rules/brand-background';
import { useNetwork } from '#/shell/queries';

type HomeColors = {
  /** Undefined if the network has no colours of its own. */
  onBackground?: string;
  card: string;
  onCard: string;
};

const BrandColorsContext = createContext<HomeColors | undefined>(undefined);

export function useHomeColors(): HomeColors {
  const { surfaceVariant, onSurface } = useThemeNative();
  return useContext(BrandColorsContext) ?? { card: surfaceVariant, onCard: onSurface };
}

export function HomeBackground({ children }: { children: ReactNode }) {
  const colorScheme = useColorScheme();
  const brand = getBrandBackground(useNetwork());
  if (!brand) return <View style={styles.fill}>{children}</View>;
  const colors = {
    onBackground: fixedColors.white,
    card: getColorSurfaceVariantAndroid(brand.top, colorScheme),
    onCard: getColorOnSurfaceAndroid(brand.top, colorScheme),
  };
  return (
    <View
      style={[styles.fill, { backgroundImage: `linear-gradient(to bottom, ${brand.top}, ${brand.bottom})` }]}
    >
      <BrandColorsContext value={colors}>{children}</BrandColorsContext>
    </View>
  );
}

export function getColorOnSurfaceAndroid(themeAccentColor: string, colorScheme?: string | null): string {
  return getThemeDefaultByScheme({ colorScheme, themeAccentColor }).onSurface;
}

export function getColorSurfaceVariantAndroid(themeAccentColor: string, colorScheme?: string | null): string {
  return getThemeDefaultByScheme({ colorScheme, themeAccentColor }).surfaceVariant;
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
