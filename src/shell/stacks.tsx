import {
  createNativeStackNavigator,
  type NativeStackNavigationOptions,
} from '@react-navigation/native-stack';

import { fixedColors, useThemeNative, type ThemeNative } from '#/components/theme';
import { getBrandBackground } from '#/rules/brand-background';
import { fillPath } from '#/rules/paths';

import { useNetwork } from './queries';
import { stacks, type StackRoute, type TabName } from './routes';
import { ScreenLayout } from './screen-layout';

const Stack = createNativeStackNavigator();

/** What the headers of all stacks share. Screens set their titles and buttons themselves. */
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
  // The locations home wears the network's colours, its header included.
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
  const [first, ...others] = stacks[tab] as [StackRoute, ...StackRoute[]];
  return (
    <Stack.Navigator screenLayout={ScreenLayout} screenOptions={getScreenOptions(theme)}>
      <Stack.Screen name={first.name} getComponent={first.getComponent as never} options={firstOptions} />
      {others.map(({ name, getComponent }) => (
        <Stack.Screen
          key={name}
          name={name}
          getComponent={getComponent as never}
          // Opening a path that is in the stack already shows its screen again, with the new parameters.
          getId={({ params }) => fillPath(name, (params ?? {}) as Record<string, string>)}
        />
      ))}
    </Stack.Navigator>
  );
}
