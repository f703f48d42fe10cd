import { useDeferredValue, useState, type ReactNode } from 'react';

import { isStringTrimmedEmpty } from '#/rules/names';

import { HeaderForClosableModals } from './headers';
import { useIntl } from './intl';
import { useSafeAreaWidth } from './layout';
import { ModalBodyKeyboardAvoidingViewColumn } from './modal-bodies';
import { useNavigation, useRoute } from './navigation';

type SearchModalParams = {
  render: (search: {
    safeAreaWidth: number;
    route: ReturnType<typeof useRoute<SearchModalParams>>;
    searchValue: string;
  }) => ReactNode;
};

declare module './navigation' {
  interface ModalParams {
    ModalSearchAndroid: SearchModalParams;
  }
}

export function useOpenSearch(): (render: SearchModalParams['render']) => void {
  const navigation = useNavigation();
  return (render) => navigation.navigate('ModalSearchAndroid', { render });
}

export function ModalSearchAndroid() {
  const intl = useIntl();
  const safeAreaWidth = useSafeAreaWidth();
  const route = useRoute<SearchModalParams>();
  const [searchText, setSearchText] = useState('');
  const searchValue = useDeferredValue(searchText);
  return (
    <ModalBodyKeyboardAvoidingViewColumn>
      <HeaderForClosableModals
        searchBar={{
          autoFocus: true,
          placeholder: intl.formatMessage({ id: 'xmcVZ0', defaultMessage: 'Search' }),
          onChange: setSearchText,
        }}
      />
      {isStringTrimmedEmpty(searchValue) ? null : route.params.render({ safeAreaWidth, route, searchValue })}
    </ModalBodyKeyboardAvoidingViewColumn>
  );
}
