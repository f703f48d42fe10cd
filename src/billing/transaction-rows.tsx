import type { ComponentProps } from 'react';

import { Button3Lines } from '#/components/list-buttons';
import { fixedColors, useThemeNative } from '#/components/theme';

export function ButtonTransaction({
  isStatusFailed,
  isTypeIncoming,
  ...props
}: ComponentProps<typeof Button3Lines> & { isStatusFailed?: boolean; isTypeIncoming?: boolean }) {
  const { error } = useThemeNative();
  const color = isStatusFailed ? error : isTypeIncoming ? fixedColors.success : undefined;
  return <Button3Lines {...props} valueStyle={{ color }} />;
}
