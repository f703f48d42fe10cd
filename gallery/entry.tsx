import { DarkTheme, DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { lazy, Suspense, use } from 'react';
import { ScrollView, Text, useColorScheme } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { loadCatalogue } from '#/catalogues/load';
import { IntlProvider } from '#/components/intl';
import { ThemeProviderNative, useThemeNative } from '#/components/theme';
import { DirectionRoot } from '#/device/direction';
import { createAppIntl } from '#/rules/intl';
import { chooseLocale } from '#/rules/locales';

import { pages } from './pages';

// ?page=buttons&locale=ar
const query = new URLSearchParams(location.search);
const locale = chooseLocale([query.get('locale') ?? 'en']);
document.documentElement.dir = locale === 'ar' ? 'rtl' : 'ltr';
const loadingIntl = loadCatalogue(locale).then((messages) => createAppIntl({ locale, messages }));

const Stack = createNativeStackNavigator();
const load = pages[query.get('page') ?? ''];
const Page = load ? lazy(load) : Contents;

export function App() {
  return (
    <ThemeProviderNative>
      <SafeAreaProvider>
        <DirectionRoot>
          <Suspense fallback={<Text>Loading</Text>}>
            <Navigator />
          </Suspense>
        </DirectionRoot>
      </SafeAreaProvider>
    </ThemeProviderNative>
  );
}

function Navigator() {
  const theme = useThemeNative();
  const base = useColorScheme() === 'dark' ? DarkTheme : DefaultTheme;
  const colors = { ...base.colors, background: theme.background, card: theme.surface, text: theme.onSurface };
  return (
    <IntlProvider value={use(loadingIntl)}>
      <NavigationContainer documentTitle={{ enabled: false }} theme={{ ...base, colors }}>
        <Stack.Navigator>
          <Stack.Screen name="Gallery" component={Screen} />
        </Stack.Navigator>
      </NavigationContainer>
    </IntlProvider>
  );
}

function Screen() {
  return (
    <Suspense fallback={<Text>Loading</Text>}>
      <Page />
    </Suspense>
  );
}

function Contents() {
  const theme = useThemeNative();
  return (
    <ScrollView>
      {Object.keys(pages).map((page) => (
        <Text
          key={page}
          role="link"
          style={{ padding: 12, color: theme.primary }}
          onPress={() => location.assign(`?page=${page}&locale=${locale}`)}
        >
          {page}
        </Text>
      ))}
    </ScrollView>
  );
}
