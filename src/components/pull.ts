import { useState } from 'react';

export type RefreshProps = {
  /** Null turns it off for now. A list that first gets it later is mounted anew, and jumps to its top. */
  onRefresh?: (() => void) | null;
  refreshing?: boolean;
};

export function usePullToRefresh(refresh: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);
  return {
    refreshing,
    onRefresh() {
      setRefreshing(true);
      void refresh().finally(() => setRefreshing(false));
    },
  };
}
