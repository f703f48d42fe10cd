import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useThemeNative } from '#/components/theme';

import { isBelowAnother } from './navigation-container';
import { modals, stacks } from './routes';
import { ScreenLayout } from './screen-layout';
import { getPageProps, getScreenOptions } from './stacks';
import { TabsHome } from './tabs-home';

const Root = createNativeStackNavigator();

const opensOnce = (name: string) => name === 'ModalAuthPopup' || name === 'ModalApplicationWelcome';

export function RootDefaultNative() {
  const theme = useThemeNative();
  const { bottom } = useSafeAreaInsets();
  return (
    <Root.Navigator screenOptions={getScreenOptions(theme)}>
      <Root.Screen name="TabsHome" component={TabsHome} options={{ headerShown: false }} />
      <Root.Group
        screenLayout={ScreenLayout}
        screenOptions={{ presentation: 'modal', contentStyle: { paddingBottom: bottom } }}
      >
        {Object.entries(modals).map(([name, getComponent]) => (
          <Root.Screen
            key={name}
            name={name}
            getComponent={getComponent as never}
            // A second press opens no second modal. Another record opens one, above the first one's draft.
            getId={({ params }) => {
              if (opensOnce(name)) return name;
              return isBelowAnother(params) ? undefined : `${name} ${getParamsId(params)}`;
            }}
            options={{ gestureEnabled: name !== 'ModalApplicationWelcome' }}
          />
        ))}
      </Root.Group>
      {/* Pages open in their tab, or here while a modal is open: above it, so that its draft is kept. */}
      <Root.Group screenLayout={ScreenLayout} screenOptions={{ contentStyle: { paddingBottom: bottom } }}>
        {Object.values(stacks).flatMap((routes) =>
          routes.map((route) => <Root.Screen key={route.name} {...getPageProps(route)} />),
        )}
      </Root.Group>
    </Root.Navigator>
  );
}

/** Records count by their `id`, since a refetch may change their other fields. */
function getParamsId(params: object | undefined): string {
  return JSON.stringify(params, (key, value: { id?: unknown } | null) => (key && value?.id) || value) ?? '';
}
