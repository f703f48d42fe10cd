import { useDeferredValue, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { listSearch } from '#/rules/search';

import { ButtonRoundUniversal, ButtonsRowColumn } from './buttons';
import { getModalDoneButton, HeaderForClosableModals, useCloseModal } from './headers';
import { MaterialIcon } from './icons';
import { useIntl } from './intl';
import { ButtonFull, ButtonFullWithPhoto, type ButtonFullProps } from './list-buttons';
import { SectionGroupFlatList } from './lists';
import { ModalBodyKeyboardAvoidingViewColumn } from './modal-bodies';
import { useNavigation, useRoute } from './navigation';
import { PageBodyNoData } from './page-bodies';
import { BUTTON_FULL_HEIGHT, BUTTON_FULL_SMALL_HEIGHT } from './row-heights';
import { useThemeNative } from './theme';

export type MultiselectItem = { id: string; label: string; photoUrl?: string | null };

type MultiselectParams = {
  items: readonly MultiselectItem[];
  itemsIdsSelected: readonly string[];
  /** Ignored: the header shows a search field. */
  titleText?: string;
  withPhoto?: boolean;
  onItemsSelect: (choice: { itemsIdsSelected: string[] }) => void;
};

declare module './navigation' {
  interface ModalParams {
    ModalMultiselectNative: MultiselectParams;
  }
}

export function ModalMultiselectNative() {
  const intl = useIntl();
  const close = useCloseModal();
  const {
    items,
    itemsIdsSelected,
    titleText,
    withPhoto = false,
    onItemsSelect,
  } = useRoute<MultiselectParams>().params;
  const [choice, setChoice] = useState([...itemsIdsSelected]);
  const [searchText, setSearchText] = useState('');
  const shownItems = searchItems(items, useDeferredValue(searchText));
  const chosenIds = new Set(choice);

  const done = () => {
    onItemsSelect({ itemsIdsSelected: choice });
    close();
  };
  return (
    <ModalBodyKeyboardAvoidingViewColumn>
      <HeaderForClosableModals
        rightButtons={[getModalDoneButton({ intl, onPress: done })]}
        titleText={titleText}
        searchBar={{
          placeholder: intl.formatMessage({ id: 'xmcVZ0', defaultMessage: 'Search' }),
          onChange: setSearchText,
        }}
      />
      <SectionGroupFlatList
        items={shownItems}
        rowHeight={withPhoto ? BUTTON_FULL_HEIGHT : BUTTON_FULL_SMALL_HEIGHT}
        keyExtractor={(item) => item.id}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="always"
        ListEmptyComponent={
          <PageBodyNoData
            text={
              items.length === 0
                ? intl.formatMessage({ id: 'O1VfUo', defaultMessage: 'Nothing to select.' })
                : intl.formatMessage({ id: 'bz4Mm+', defaultMessage: 'Nothing found' })
            }
          />
        }
        renderRow={({ item }) => (
          <ListItemCheckbox
            {...item}
            withPhoto={withPhoto}
            isChecked={chosenIds.has(item.id)}
            onChange={() => setChoice((current) => toggleId(current, item.id))}
          />
        )}
      />
    </ModalBodyKeyboardAvoidingViewColumn>
  );
}

export function ListItemCheckbox({
  isChecked,
  withPhoto = false,
  onChange,
  ...row
}: Omit<ButtonFullProps, 'onPress' | 'href'> & {
  isChecked: boolean;
  withPhoto?: boolean;
  photoUrl?: string | null;
  onChange?: () => void;
}) {
  const Row = withPhoto ? ButtonFullWithPhoto : ButtonFull;
  return (
    <Row
      {...row}
      isSmallAndroid={!withPhoto}
      accessibility={{ role: 'checkbox', 'aria-checked': isChecked }}
      renderIconCustom={() => <CheckMark isChecked={isChecked} />}
      onPress={onChange}
    />
  );
}

export function ListItemMultiselect({
  isDisabled = false,
  items,
  itemsIdsSelected,
  labelSelectNative,
  withPhoto = false,
  onItemsSelect,
}: Omit<MultiselectParams, 'titleText'> & { isDisabled?: boolean; labelSelectNative: string }) {
  const navigation = useNavigation();
  const chosenIds = new Set(itemsIdsSelected);
  return (
    <>
      {items
        .filter((item) => chosenIds.has(item.id))
        .map((item) =>
          withPhoto ? (
            <ButtonFullWithPhoto
              key={item.id}
              label={item.label}
              photoUrl={item.photoUrl}
              isDisabled={isDisabled}
            />
          ) : (
            <ButtonFull
              key={item.id}
              label={item.label}
              isSmallAndroid
              isPaddingLeftAndroid
              isDisabled={isDisabled}
            />
          ),
        )}
      <ButtonsRowColumn isPaddingLeftAndroid>
        <ButtonRoundUniversal
          typeAndroid="outlined"
          label={labelSelectNative}
          isDisabled={isDisabled}
          onPress={() =>
            navigation.navigate('ModalMultiselectNative', {
              items,
              itemsIdsSelected,
              withPhoto,
              onItemsSelect,
            })
          }
        />
      </ButtonsRowColumn>
    </>
  );
}

const searchItems = listSearch<MultiselectItem>({ label: (item) => item.label });

function toggleId(ids: string[], id: string): string[] {
  return ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];
}

// react-native-paper's checkbox would need a second icon font.
function CheckMark({ isChecked }: { isChecked: boolean }) {
  const theme = useThemeNative();
  return (
    <View style={styles.checkArea}>
      <View
        style={[
          styles.checkBox,
          { borderColor: isChecked ? theme.primary : theme.onSurfaceVariant },
          isChecked && { backgroundColor: theme.primary },
        ]}
      >
        {isChecked ? <MaterialIcon name="check" color={theme.onPrimary} size={16} /> : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  checkArea: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  checkBox: {
    width: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 2,
  },
});
