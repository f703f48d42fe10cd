import type { ReactNode } from 'react';

import { PageBodyLoading, PageBodyNotLoaded } from '#/components/page-bodies';

import { useBillingRecord, type BillingRecordName } from './queries';

export function BodyWithFetch<Item extends { id: string }>({
  children,
  id,
  name,
}: {
  children: (record: Item) => ReactNode;
  id: string;
  name: BillingRecordName;
}) {
  const { isLoading, record } = useBillingRecord<Item>(name, id);
  if (record) return children(record);
  return isLoading ? <PageBodyLoading /> : <PageBodyNotLoaded />;
}
