import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';

import { fixedColors, useThemeNative, type ThemeNative } from '#/components/theme';
import { getBrandBackground } from '#/rules/brand-background';

import { isBelowAnother } from './navigation-container';
import { getOriginListeners, getPageId } from './origins';
import { useNetwork } from './queries';
import { stacks, type StackRoute, type TabName } from './routes';
import { ScreenLayout } from './screen-layout';

const Stack = createNativeStackNavigator();

export function getScreenOptions(theme: ThemeNative): NativeStackNavigationOptions {
  return {
    title: '',
    headerShadowVisible: false,
    headerTintColor: theme.onSurface,
    headerTransparent: false,
  };
}

export function StackLocations() {
  const brand = getBrandBackground(useNetwork());
  const homeOptions: NativeStackNavigationOptions = brand
    ? { headerStyle: { backgroundColor: brand.top }, headerTintColor: fixedColors.white }
    : {};
  return <TabStack tab="TabLocations" firstOptions={homeOptions} />;
}

export function StackChats() {
  return <TabStack tab="TabChats" />;
}

export function StackAccount() {
  return <TabStack tab="TabAccount" />;
}

function TabStack({ tab, firstOptions }: { tab: TabName; firstOptions?: NativeStackNavigationOptions }) {
  const theme = useThemeNative();
  return (
    <Stack.Navigator
      screenLayout={ScreenLayout}
      screenListeners={getOriginListeners}
      screenOptions={getScreenOptions(theme)}
    >
      {stacks[tab].map((route, index) => (
        <Stack.Screen
          key={route.name}
          {...getPageProps(route)}
          options={index === 0 ? firstOptions : undefined}
        />
      ))}
    </Stack.Navigator>
  );
}

export function getPageProps({ name, getComponent }: StackRoute) {
  return {
    name,
    getComponent: getComponent as never,
    // Opening a path again brings its screen to the front, with the new parameters.
    getId: ({ params }: { params?: object }) =>
      isBelowAnother(params) ? undefined : getPageId({ name, params }),
  };
}
