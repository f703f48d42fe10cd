import { useState } from 'react';

export type Refreshing = { onRefresh?: () => void; refreshing?: boolean };

/** What a page or a list takes that asks again when it is pulled down: it spins until `refresh` is done. */
export function usePullToRefresh(refresh: () => Promise<unknown>): Required<Refreshing> {
  const [refreshing, setRefreshing] = useState(false);
  return {
    refreshing,
    onRefresh() {
      setRefreshing(true);
      void refresh().finally(() => setRefreshing(false));
    },
  };
}
