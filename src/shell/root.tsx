import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useColorScheme } from 'react-native';

import { useThemeNative } from '#/components/theme';

import { modals } from './routes';
import { getScreenOptions } from './stacks';
import { TabsHome } from './tabs-home';

const Root = createNativeStackNavigator();

/** The home tabs, and above them the modal screens. */
export function RootDefaultNative() {
  const theme = useThemeNative();
  const isDark = useColorScheme() === 'dark';
  return (
    <Root.Navigator screenOptions={{ ...getScreenOptions(theme), statusBarStyle: isDark ? 'light' : 'dark' }}>
      <Root.Screen name="TabsHome" component={TabsHome} options={{ headerShown: false }} />
      <Root.Group screenOptions={{ presentation: 'modal' }}>
        {Object.entries(modals).map(([name, getComponent]) => (
          <Root.Screen
            key={name}
            name={name}
            getComponent={getComponent as never}
            // One of each: opening an open modal again only changes its parameters.
            getId={() => name}
            options={{ gestureEnabled: name !== 'ModalApplicationWelcome' }}
          />
        ))}
      </Root.Group>
    </Root.Navigator>
  );
}
