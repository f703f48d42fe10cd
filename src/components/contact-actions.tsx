import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';

import { copyToClipboard } from '#/device/clipboard';
import { openURLWithSystem } from '#/device/open-address';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';

import { ACTION_ICON_SIZE } from './buttons';
import { fontMaterialStyles } from './fonts';
import { MaterialIcon } from './icons';
import { useIntl } from './intl';
import { SectionGroupTransparent } from './layout';
import { usePress, type Pressing } from './press';
import { BUTTON_FULL_HEIGHT } from './row-heights';
import { getRipple32Color, useThemeNative } from './theme';
import { Touchable } from './touchable';

export function SectionGroupContactInfo({ children }: { children: ReactNode }) {
  return (
    <SectionGroupTransparent>
      <View style={styles.row}>{children}</View>
    </SectionGroupTransparent>
  );
}

type ContactTileProps = Omit<ViewProps, 'style'> &
  Pressing & { isDisabled?: boolean; onLongPress?: () => void };

export function ButtonContact({
  href,
  iconNameAndroid,
  isDisabled = false,
  label,
  onLongPress,
  onPress,
  ...props
}: ContactTileProps & { iconNameAndroid: string; label: string }) {
  const theme = useThemeNative();
  const press = usePress({ onPress, href });
  const color = isDisabled ? theme.onSurface38 : theme.primary;
  return (
    <View {...props} style={[styles.tile, { borderColor: theme.surfaceVariant }]}>
      <Touchable
        rippleColor={getRipple32Color(theme.primary)}
        disabled={isDisabled}
        onLongPress={onLongPress}
        onPress={press}
        style={styles.tileContent}
      >
        <MaterialIcon name={iconNameAndroid} size={ACTION_ICON_SIZE} color={color} />
        <Text
          numberOfLines={2}
          maxFontSizeMultiplier={1.2}
          style={[fontMaterialStyles.textAppearanceBodySmall, styles.label, { color }]}
        >
          {label}
        </Text>
      </Touchable>
    </View>
  );
}

export function ButtonChat({ userId, ...tile }: ContactTileProps & { userId?: string }) {
  const intl = useIntl();
  return (
    <ButtonContact
      {...tile}
      isDisabled={tile.isDisabled || !userId}
      iconNameAndroid="chat"
      label={intl.formatMessage({ id: 'chat-action', defaultMessage: 'Chat' })}
      href={userId ? fillPath('/suite/chats/:userId', { userId }) : undefined}
    />
  );
}

export function ButtonPhoneNumber({ value }: { value?: string | null }) {
  const intl = useIntl();
  return (
    <ButtonContact
      iconNameAndroid="call"
      label={intl.formatMessage({ id: 'call-action', defaultMessage: 'Call' })}
      {...useContactValue(value, (phoneNumber) => `tel:${phoneNumber}`)}
    />
  );
}

export function ButtonEmail({ value }: { value?: string | null }) {
  const intl = useIntl();
  return (
    <ButtonContact
      iconNameAndroid="mail"
      label={intl.formatMessage({ id: 'email-action', defaultMessage: 'Email' })}
      {...useContactValue(value, (email) => `mailto:${email}`)}
    />
  );
}

export function useContactValue(value: string | null | undefined, getAddress: (value: string) => string) {
  const intl = useIntl();
  if (!value || isStringTrimmedEmpty(value)) return { isDisabled: true };
  return {
    onPress: () => void openURLWithSystem(getAddress(value)),
    onLongPress: () => void copyToClipboard({ intl, text: value }),
  };
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  tile: {
    flex: 1,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    marginTop: 8,
    marginBottom: 4,
    overflow: 'hidden',
  },
  tileContent: {
    width: '100%',
    height: BUTTON_FULL_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  label: { textAlign: 'center', paddingHorizontal: 8 },
});
