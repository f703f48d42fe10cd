import { useState } from 'react';

export type RefreshProps = { onRefresh?: () => void; refreshing?: boolean };

export function usePullToRefresh(refresh: () => Promise<unknown>): Required<RefreshProps> {
  const [refreshing, setRefreshing] = useState(false);
  return {
    refreshing,
    onRefresh() {
      setRefreshing(true);
      void refresh().finally(() => setRefreshing(false));
    },
  };
}
