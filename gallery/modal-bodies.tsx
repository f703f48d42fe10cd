import {
  CommonActions,
  DarkTheme,
  DefaultTheme,
  NavigationContainer,
  NavigationIndependentTree,
} from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useState } from 'react';
import { Text, useColorScheme } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import { ListItemInput } from '#/components/fields';
import { getModalCloseButton, HeaderForModals, HeaderForPages, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import {
  FlexboxBox4,
  FlexboxRowWrapperWithPadding,
  MaterialCard,
  useSafeAreaWidth,
  withSafeAreaProviders,
} from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { ModalBodyKeyboardAvoidingViewColumn, ModalScrollView } from '#/components/modal-bodies';
import { ListItemMultiselect, ModalMultiselectNative, type MultiselectItem } from '#/components/multiselect';
import { useNavigation } from '#/components/navigation';
import { ModalSearchAndroid, useOpenSearch } from '#/components/search-modal';
import { useThemeNative } from '#/components/theme';
import { DirectionRoot, isRightToLeft } from '#/device/direction';

import { Case, GalleryPage } from './frame';

const Stack = createNativeStackNavigator();

export default function GalleryModalBodies() {
  const isDark = useColorScheme() === 'dark';
  const { background, onSurface } = useThemeNative();
  return (
    <DirectionRoot>
      <NavigationIndependentTree>
        <NavigationContainer
          direction={isRightToLeft() ? 'rtl' : 'ltr'}
          theme={isDark ? DarkTheme : DefaultTheme}
        >
          <Stack.Navigator
            screenOptions={{
              contentStyle: { backgroundColor: background },
              headerStyle: { backgroundColor: background },
              headerTintColor: onSurface,
            }}
          >
            <Stack.Screen name="Rows" component={Rows} />
            <Stack.Group screenOptions={{ presentation: 'modal' }}>
              <Stack.Screen name="ModalMultiselectNative" component={Multiselect} />
              <Stack.Screen name="ModalSearchAndroid" component={Search} />
              <Stack.Screen name="SlowModal" component={SlowModal} />
            </Stack.Group>
          </Stack.Navigator>
        </NavigationContainer>
      </NavigationIndependentTree>
    </DirectionRoot>
  );
}

const people: MultiselectItem[] = Array.from({ length: 5000 }, (_, index) => ({
  id: String(index),
  label: `${['Anna', 'Zoë', 'Борис', 'Ólafur'][index % 4]} ${index}`,
}));

// The app wraps every screen like this.
const Multiselect = withSafeAreaProviders(ModalMultiselectNative);
const Search = withSafeAreaProviders(ModalSearchAndroid);

const Rows = withSafeAreaProviders(function Rows() {
  const safeAreaWidth = useSafeAreaWidth();
  const navigation = useNavigation();
  const openSearch = useOpenSearch();
  const [chosen, setChosen] = useState(['5', '2']);
  return (
    <GalleryPage>
      <HeaderForPages
        titleText="Modals"
        rightButtons={[
          {
            icon: 'search',
            onPress: () => openSearch(renderResults),
          },
        ]}
      />
      {[true, false].map((withPhoto) => (
        <Case key={String(withPhoto)} label="ListItemMultiselect">
          <ListItemMultiselect
            items={people}
            itemsIdsSelected={chosen}
            labelSelectNative={withPhoto ? 'Invite' : 'Choose'}
            withPhoto={withPhoto}
            onItemsSelect={({ itemsIdsSelected }) => {
              console.info(itemsIdsSelected.join());
              setChosen(itemsIdsSelected);
            }}
          />
        </Case>
      ))}
      <Case label="Tiles that keep their columns below a modal">
        <FlexboxRowWrapperWithPadding stylePaddingHorizontal={12}>
          {['A', 'B'].map((tile) => (
            <FlexboxBox4 key={tile} safeAreaWidth={safeAreaWidth}>
              <MaterialCard testID="tile" style={{ margin: 4, height: 48 }}>
                {null}
              </MaterialCard>
            </FlexboxBox4>
          ))}
        </FlexboxRowWrapperWithPadding>
      </Case>
      <Case label="Nothing to choose from">
        <ListItemMultiselect
          items={[]}
          itemsIdsSelected={[]}
          labelSelectNative="Select"
          onItemsSelect={() => {}}
        />
      </Case>
      <Case label="useCloseModal: closes itself below another modal">
        <ButtonFull
          label="Save slowly"
          onPress={() => navigation.dispatch(CommonActions.navigate('SlowModal'))}
        />
      </Case>
    </GalleryPage>
  );
});

const renderResults = ({ searchValue }: { searchValue: string }) => (
  <ModalScrollView keyboardShouldPersistTaps="always">
    <ButtonFull label={`Results for ${searchValue}`} />
  </ModalScrollView>
);

function SlowModal() {
  const intl = useIntl();
  const openSearch = useOpenSearch();
  const close = useCloseModal();
  const theme = useThemeNative();
  return (
    <ModalBodyKeyboardAvoidingViewColumn>
      <HeaderForModals titleText="Slow" leftButtons={[getModalCloseButton({ intl })]} />
      <ListItemInput label="Name" value="Anna" />
      <Text style={{ padding: 16, color: theme.onBackground }}>Saves for a second, then closes itself.</Text>
      <ButtonRound
        label="Save"
        onPress={() => {
          setTimeout(close, 1000);
          openSearch(renderResults);
        }}
      />
    </ModalBodyKeyboardAvoidingViewColumn>
  );
}
