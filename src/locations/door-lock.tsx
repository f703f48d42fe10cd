import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { TouchableNativeFeedbackMaterial } from '#/components/buttons';
import { fontMaterialStyles, useNumberOfLines } from '#/components/fonts';
import { MaterialIcon, MaterialIconPrimary } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { MaterialCard } from '#/components/layout';
import { useThemeNative } from '#/components/theme';
import { alertError } from '#/device/alerts';
import { playSuccessHaptic } from '#/device/haptics';
import type { Coordinates } from '#/device/position';
import { getAlertErrorOptions, getExceptionCode } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';
import type { Lock } from '#/rules/records/locks';

type LockInputs = { lock: Lock; unlock: (lock: Lock, position?: Coordinates) => Promise<void> };

export function BrivoLock({ lock, unlock }: LockInputs) {
  return <DoorLock lock={{ ...lock, isLockedDown: false }} onUnlock={() => unlock(lock)} />;
}

export function KisiLock({ coords, lock, unlock }: LockInputs & { coords?: Coordinates }) {
  return (
    <DoorLock
      lock={lock}
      onUnlock={() => unlock(lock, lock.geofenceRestrictionEnabled ? coords : undefined)}
    />
  );
}

function DoorLock({
  lock: { isLockedDown, isOnline, isUnlocked, name },
  onUnlock,
}: {
  lock: Lock;
  onUnlock: () => Promise<void>;
}) {
  const intl = useIntl();
  const [isUnlocking, setIsUnlocking] = useState(false);

  const unlock = async () => {
    if (isUnlocking) return;
    setIsUnlocking(true);
    try {
      await onUnlock();
      playSuccessHaptic();
    } catch (error) {
      // Kisi explains its errors itself.
      const reason = getExceptionCode(error) === 'EXCEPTION_KISI_UNLOCK_ERROR' && (error as Error).message;
      alertError({ ...getAlertErrorOptions(error, intl), ...(reason && { text: reason }) });
    }
    setIsUnlocking(false);
  };

  return (
    <ButtonLock
      isLockedDown={isLockedDown}
      isOnline={isOnline}
      isUnlocked={isUnlocked}
      isUnlocking={isUnlocking}
      label={name}
      onPress={() => void unlock()}
    />
  );
}

type LockState = { isLockedDown?: boolean; isOnline: boolean; isUnlocked: boolean; isUnlocking: boolean };

function ButtonLock({ label, onPress, ...state }: LockState & { label: string; onPress: () => void }) {
  const intl = useIntl();
  const theme = useThemeNative();
  const { isLockedDown, isOnline, isUnlocked, isUnlocking } = state;
  const isDisabled = isLockedDown || !isOnline;
  const color = isDisabled ? theme.onSurface38 : theme.onBackground;
  return (
    <MaterialCard style={styles.card}>
      <TouchableNativeFeedbackMaterial
        aria-busy={isUnlocking}
        disabled={isDisabled}
        onPress={onPress}
        style={styles.content}
      >
        <View style={styles.icon}>
          {isUnlocking ? (
            <ActivityIndicator color={theme.onBackground} />
          ) : isUnlocked ? (
            <MaterialIconPrimary name="lock-open" size={20} />
          ) : (
            <MaterialIcon
              name="lock"
              size={20}
              color={isDisabled ? theme.onSurface38 : theme.onSurfaceVariant}
            />
          )}
        </View>
        <Text
          accessibilityLiveRegion="polite"
          numberOfLines={1}
          style={[
            fontMaterialStyles.textAppearanceLabelSmall,
            styles.text,
            { color: isUnlocked ? theme.primary : color },
          ]}
        >
          {getLockStatus({ intl, ...state })}
        </Text>
        <Text
          numberOfLines={useNumberOfLines(2)}
          style={[fontMaterialStyles.textAppearanceBodyLarge, styles.text, { color }]}
        >
          {label}
        </Text>
      </TouchableNativeFeedbackMaterial>
    </MaterialCard>
  );
}

function getLockStatus({
  intl,
  isLockedDown,
  isOnline,
  isUnlocked,
  isUnlocking,
}: LockState & { intl: AppIntl }): string {
  if (!isOnline) return intl.formatMessage({ id: '7UOvbT', defaultMessage: 'Offline' });
  if (isLockedDown) return intl.formatMessage({ id: 'an76+2', defaultMessage: 'Locked down' });
  if (isUnlocking) return intl.formatMessage({ id: 'oESaGy', defaultMessage: 'Unlocking' });
  if (isUnlocked) return intl.formatMessage({ id: 'ufm/ag', defaultMessage: 'Unlocked' });
  return intl.formatMessage({ id: 'oL0rU6', defaultMessage: 'Locked' });
}

const styles = StyleSheet.create({
  card: { flexGrow: 1, margin: 4 },
  content: { paddingVertical: 12, paddingHorizontal: 4, overflow: 'hidden' },
  icon: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 4,
    marginHorizontal: 4,
  },
  text: { paddingHorizontal: 4 },
});
