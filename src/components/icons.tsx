import { MaterialIcon, type MaterialIconProps } from './material-icon';
import { fixedColors, useThemeNative } from './theme';

export { MaterialIcon, type MaterialIconProps };

export function MaterialIconPrimary(props: MaterialIconProps) {
  return <MaterialIcon {...props} color={useThemeNative().primary} />;
}

export function MaterialIconOnSurfaceVariant(props: MaterialIconProps) {
  return <MaterialIcon {...props} color={useThemeNative().onSurfaceVariant} />;
}

export function IconSuccessUniversal() {
  return <MaterialIcon name="check-circle" color={fixedColors.success} size={60} />;
}

export function IconFailureUniversal() {
  return <MaterialIcon name="warning" color={fixedColors.warning} size={60} />;
}

export function IconPendingUniversal() {
  return <MaterialIcon name="pending" color={fixedColors.warning} size={60} />;
}

export function IconWarningUniversal({ size }: { size?: number }) {
  return <MaterialIcon name="warning" color={useThemeNative().error} size={size} />;
}
