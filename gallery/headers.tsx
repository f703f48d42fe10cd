import { useState } from 'react';
import { ScrollView, View } from 'react-native';

import { ButtonRound } from '#/components/buttons';
import {
  ActionMoreIcon,
  HeaderForModals,
  HeaderForPages,
  getModalCloseButton,
  getModalSaveButton,
} from '#/components/headers';
import { useIntl } from '#/components/intl';

const log = (text: string) => () => console.info(text);

const pageButtons = [
  { label: 'Entry A', showInContextMenu: true, isDestructive: true, onPress: log('A') },
  { label: 'Entry B', showInContextMenu: true, onPress: log('B') },
  { label: 'Entry C', showInContextMenu: true, isDisabled: true, onPress: log('C') },
  { icon: 'info', onPress: log('info') },
  { icon: 'share', isDisabled: true, onPress: log('share') },
];

const headers = {
  'Page, buttons and menu': () => (
    <HeaderForPages titleText="A title that is too long" rightButtons={pageButtons} />
  ),
  'Page, title alone': () => <HeaderForPages titleText="Community" />,
  'Modal, save': () => <ModalHeader />,
  'Modal, saving': () => <ModalHeader isSaving />,
  'Modal, text button': () => <HeaderForModals titleText="Welcome" rightButtons={[{ label: 'Next' }]} />,
  'Modal, search': SearchHeader,
};

export default function GalleryHeaders() {
  const [shown, setShown] = useState<keyof typeof headers>('Page, buttons and menu');
  const Header = headers[shown];
  return (
    <ScrollView contentContainerStyle={{ padding: 16, gap: 16 }}>
      <Header key={shown} />
      {(Object.keys(headers) as (keyof typeof headers)[]).map((name) => (
        <ButtonRound
          key={name}
          label={name}
          typeAndroid={name === shown ? 'filled' : 'outlined'}
          onPress={() => setShown(name)}
        />
      ))}
      <View style={{ flexDirection: 'row', justifyContent: 'space-between' }}>
        {['start', 'end'].map((side) => (
          <ActionMoreIcon
            key={side}
            items={[
              { label: 'Edit', onPress: log('edit') },
              { label: 'Mitgliedschaft zum Monatsende kündigen', onPress: log('cancel') },
              { label: 'Remove', isDestructive: true, onPress: log('remove') },
            ]}
          />
        ))}
      </View>
    </ScrollView>
  );
}

function ModalHeader({ isSaving = false }) {
  const intl = useIntl();
  return (
    <HeaderForModals
      titleText="Edit profile"
      leftButtons={[getModalCloseButton({ intl })]}
      rightButtons={[
        getModalSaveButton({ intl, isDisabled: isSaving, isLoading: isSaving, onPress: log('save') }),
      ]}
    />
  );
}

function SearchHeader() {
  return (
    <HeaderForModals
      searchBar={{ autoFocus: true, placeholder: 'Search', onChange: (text) => console.info(text) }}
    />
  );
}
