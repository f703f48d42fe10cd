import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { PageBodyError } from '#/components/page-bodies';
import { PageBodyRecord } from '#/shell/record-page';

import { useBillingRecord, type BillingRecordName } from './queries';

/** The body of a modal that was opened with no more than the id of its record. */
export function BodyWithFetch<Item extends { id: string }>({
  children,
  id,
  name,
}: {
  children: (record: Item) => ReactNode;
  id: string;
  name: BillingRecordName;
}) {
  return (
    <PageBodyRecord query={useBillingRecord<Item>(name, id)} notFound={<BodyNotLoaded />}>
      {children}
    </PageBodyRecord>
  );
}

export function BodyNotLoaded() {
  const intl = useIntl();
  return (
    <PageBodyError
      text={intl.formatMessage({
        id: 'FQH67W',
        defaultMessage: 'Something went wrong. Check internet connection.',
      })}
    />
  );
}
