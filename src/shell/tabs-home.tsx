import { createBottomTabNavigator, type BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { useDeferredValue } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { fontMaterialStyles } from '#/components/fonts';
import { MaterialIcon } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { getRipple32Color, useThemeNative } from '#/components/theme';
import { Touchable } from '#/components/touchable';

import { useChatsBadgeNumber, useLocationsBadgeNumber } from './badges';
import { MiddlewareNavigation } from './middlewares';
import { forgetOrigins } from './origins';
import { useNetwork } from './queries';
import { StackAccount, StackChats, StackLocations } from './stacks';

const Tabs = createBottomTabNavigator();

export function TabsHome() {
  // Mounts the hidden tabs after the first one has rendered.
  const lazy = useDeferredValue(false, true);
  return (
    <>
      {/* Elsewhere, outside a screen, `useIsFocused` is always true: modals would outlive a sign-out. */}
      <MiddlewareNavigation />
      <Tabs.Navigator
        screenOptions={{ animation: 'none', headerShown: false, lazy }}
        tabBar={(props) => <TabBar {...props} />}
      >
        <Tabs.Screen name="TabLocations" component={StackLocations} />
        <Tabs.Screen name="TabChats" component={StackChats} />
        <Tabs.Screen name="TabAccount" component={StackAccount} />
      </Tabs.Navigator>
    </>
  );
}

function TabBar({ state, navigation }: BottomTabBarProps) {
  const intl = useIntl();
  const theme = useThemeNative();
  const insets = useSafeAreaInsets();
  const { chatsEnabled } = useNetwork();
  const chats = useChatsBadgeNumber();
  const locations = useLocationsBadgeNumber();

  const looks: Record<string, { label: string; icon: string; badge: number; isShown: boolean }> = {
    TabLocations: {
      label: intl.formatMessage({ id: 'qGb+T3', defaultMessage: 'Locations' }),
      icon: 'list',
      badge: locations,
      isShown: true,
    },
    TabChats: {
      label: intl.formatMessage({ id: 'ABAQyo', defaultMessage: 'Chats' }),
      icon: 'chat-bubble-outline',
      badge: chats,
      isShown: chatsEnabled === true,
    },
    TabAccount: {
      label: intl.formatMessage({ id: 'TwyMau', defaultMessage: 'Account' }),
      icon: 'account-circle',
      badge: 0,
      isShown: true,
    },
  };

  return (
    <View
      role="tablist"
      style={[styles.bar, { backgroundColor: theme.surfaceContainer, paddingBottom: insets.bottom }]}
    >
      {state.routes.map((route, index) => {
        const { label, icon, badge, isShown } = looks[route.name]!;
        const isSelected = state.index === index;
        if (!isShown) return null;
        const onPress = () => {
          forgetOrigins();
          const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
          if (!isSelected && !event.defaultPrevented) navigation.navigate(route.name);
        };
        return (
          <Touchable
            key={route.key}
            role="tab"
            aria-selected={isSelected}
            aria-label={badge > 0 ? `${label}, ${badge}` : label}
            rippleColor={getRipple32Color(theme.onBackground)}
            style={styles.tab}
            onPress={onPress}
          >
            <View style={[styles.indicator, isSelected && { backgroundColor: theme.secondaryContainer }]}>
              <MaterialIcon name={icon} color={theme.onBackground} />
              {badge > 0 && (
                <View style={[styles.badge, { backgroundColor: theme.error }]}>
                  <Text
                    maxFontSizeMultiplier={1}
                    style={[fontMaterialStyles.textAppearanceLabelSmall, { color: theme.onError }]}
                  >
                    {badge}
                  </Text>
                </View>
              )}
            </View>
            <Text
              maxFontSizeMultiplier={1.5}
              numberOfLines={1}
              style={[fontMaterialStyles.textAppearanceLabelMedium, { color: theme.onBackground }]}
            >
              {label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row' },
  tab: { flex: 1, alignItems: 'center', gap: 4, paddingTop: 12, paddingBottom: 16 },
  indicator: { width: 64, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    top: 0,
    start: 34,
    minWidth: 16,
    height: 16,
    paddingHorizontal: 4,
    borderRadius: 8,
    alignItems: 'center',
  },
});
