import {
  argbFromHex,
  blueFromArgb,
  greenFromArgb,
  Hct,
  MaterialDynamicColors,
  redFromArgb,
  SchemeTonalSpot,
} from '@material/material-color-utilities';

const roles = [
  'primary',
  'onPrimary',
  'primaryContainer',
  'onPrimaryContainer',
  'secondary',
  'onSecondary',
  'secondaryContainer',
  'onSecondaryContainer',
  'tertiary',
  'onTertiary',
  'tertiaryContainer',
  'onTertiaryContainer',
  'error',
  'onError',
  'errorContainer',
  'onErrorContainer',
  'background',
  'onBackground',
  'surface',
  'onSurface',
  'surfaceVariant',
  'onSurfaceVariant',
  'surfaceContainerLowest',
  'surfaceContainerLow',
  'surfaceContainer',
  'surfaceContainerHigh',
  'surfaceContainerHighest',
  'outline',
] as const;

type Role = (typeof roles)[number];

export type ThemeNative = Record<
  Role | 'outline12' | 'primary5' | 'onSurface12' | 'onSurface38' | 'surfaceVariant38',
  string
>;

export const fixedColors = {
  success: '#5BB974',
  warning: '#FCC934',
  inProgress: '#4ECDE6',
  successTint: '#5BB97426',
  warningTint: '#FCC93426',
  inProgressTint: '#4ECDE626',
  white: '#ffffff',
  scrim: '#00000099',
};

// Cached, since a theme takes tens of milliseconds.
const themes = new Map<string, ThemeNative>();

export function getThemeDefaultByScheme({
  colorScheme,
  themeAccentColor,
}: {
  colorScheme?: string | null;
  themeAccentColor: string;
}): ThemeNative {
  const isDark = colorScheme === 'dark';
  const key = `${themeAccentColor} ${isDark}`;
  const theme = themes.get(key) ?? makeTheme(themeAccentColor, isDark);
  themes.set(key, theme);
  return theme;
}

function makeTheme(accentColor: string, isDark: boolean): ThemeNative {
  const scheme = new SchemeTonalSpot(Hct.fromInt(argbFromHex(accentColor)), isDark, 0);
  const theme = Object.fromEntries(
    roles.map((role) => [role, hexFromArgb(MaterialDynamicColors[role].getArgb(scheme))]),
  ) as Record<Role, string>;
  return {
    ...theme,
    outline12: argbToHexWithOpacity12(theme.outline),
    primary5: argbToHexWithOpacity5(theme.primary),
    onSurface12: argbToHexWithOpacity12(theme.onSurface),
    onSurface38: argbToHexWithOpacity38(theme.onSurface),
    surfaceVariant38: argbToHexWithOpacity38(theme.surfaceVariant),
  };
}

export function argbToHexWithOpacity5(color: string): string {
  return `${color}0D`.toUpperCase();
}

export function argbToHexWithOpacity12(color: string): string {
  return `${color}1F`.toUpperCase();
}

export function argbToHexWithOpacity38(color: string): string {
  return `${color}61`.toUpperCase();
}

export function getRipple10Color(color: string): string {
  return withAlpha(color, 0.1);
}

export function getRipple32Color(color: string): string {
  return withAlpha(color, 0.32);
}

function withAlpha(color: string, alpha: number): string {
  const argb = argbFromHex(color.slice(0, color.length > 7 ? 7 : undefined));
  return `rgba(${redFromArgb(argb)}, ${greenFromArgb(argb)}, ${blueFromArgb(argb)}, ${alpha})`;
}

function hexFromArgb(argb: number): string {
  return `#${(argb & 0xffffff).toString(16).padStart(6, '0')}`;
}
