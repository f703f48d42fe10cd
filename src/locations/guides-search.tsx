import { useDeferredValue, useState } from 'react';

import { HeaderForModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ButtonFull } from '#/components/list-buttons';
import { SectionGroupFlatList } from '#/components/lists';
import { ModalBodyKeyboardAvoidingViewColumn } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { renderMarkdownToString } from '#/components/rich-text/markdown';
import { BUTTON_FULL_HEIGHT } from '#/components/row-heights';
import { fillPath } from '#/rules/paths';
import type { Guide } from '#/rules/records/guides';
import { listSearch } from '#/rules/search';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationGuidesSearch: { guides: Guide[] };
  }
}

export function ModalOrganizationGuidesSearch() {
  const intl = useIntl();
  const { guides } = useRoute<ModalParams['ModalOrganizationGuidesSearch']>().params;
  const [query, setQuery] = useState('');
  const found = searchGuides(guides, useDeferredValue(query));
  return (
    <ModalBodyKeyboardAvoidingViewColumn>
      <HeaderForModals
        searchBar={{
          autoFocus: true,
          placeholder: intl.formatMessage({ id: 'xmcVZ0', defaultMessage: 'Search' }),
          onChange: setQuery,
        }}
      />
      <SectionGroupFlatList
        items={found}
        rowHeight={BUTTON_FULL_HEIGHT}
        renderRow={({ item }) => <ButtonGuide guide={item} />}
        ListEmptyComponent={
          <PageBodyNoData text={intl.formatMessage({ id: 'bz4Mm+', defaultMessage: 'Nothing found' })} />
        }
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
      />
    </ModalBodyKeyboardAvoidingViewColumn>
  );
}

function ButtonGuide({ guide: { id, description, organizationRef, title } }: { guide: Guide }) {
  return (
    <ButtonFull
      label={title ?? ''}
      // Only one line shows, but the phone would lay out the whole guide.
      description={renderMarkdownToString({ markdown: description }).slice(0, 300)}
      href={fillPath('/suite/organizations/:organizationRef/information/guide/:id', { organizationRef, id })}
    />
  );
}

const searchGuides = listSearch<Guide>({
  title: ({ title }) => title,
  description: ({ description }) => renderMarkdownToString({ markdown: description }),
});
