import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { lazy, Suspense } from 'react';
import { ScrollView, Text } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { IntlProvider } from '#/components/intl';
import { ThemeProviderNative } from '#/components/theme';
import { createAppIntl } from '#/rules/intl';

import { pages } from './pages';

// ?page=buttons&locale=ar
const query = new URLSearchParams(location.search);
const locale = query.get('locale') ?? 'en';
const intl = createAppIntl({ locale });
document.documentElement.dir = locale === 'ar' ? 'rtl' : 'ltr';

const Stack = createNativeStackNavigator();
const load = pages[query.get('page') ?? ''];
const Page = load ? lazy(load) : Contents;

/** Every component of the kit in its states, for development. */
export function App() {
  return (
    <ThemeProviderNative>
      <SafeAreaProvider>
        <IntlProvider value={intl}>
          <NavigationContainer documentTitle={{ enabled: false }}>
            <Stack.Navigator>
              <Stack.Screen name="Gallery" component={Screen} />
            </Stack.Navigator>
          </NavigationContainer>
        </IntlProvider>
      </SafeAreaProvider>
    </ThemeProviderNative>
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
  return (
    <ScrollView>
      {Object.keys(pages).map((page) => (
        <Text key={page} style={{ padding: 12 }} onPress={() => location.assign(`?page=${page}&locale=${locale}`)}>
          {page}
        </Text>
      ))}
    </ScrollView>
  );
}
