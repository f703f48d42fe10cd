import { createContext, useContext, useMemo, useRef, useState, type ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { getPosition, type Coordinates, type PositionOptions } from '#/device/position';

type Position = {
  coords?: Coordinates;
  error?: string;
  isLoading: boolean;
  /** Needs the position permission. */
  triggerCurrentPosition: (options?: PositionOptions) => void;
};

const LocationContext = createContext<Position>({ isLoading: false, triggerCurrentPosition: () => {} });

export function useLocation(): Position {
  return useContext(LocationContext);
}

export function LocationProvider({ children }: { children: ReactNode }) {
  const intl = useIntl();
  const [coords, setCoords] = useState<Coordinates>();
  const [error, setError] = useState<string>();
  const [isLoading, setIsLoading] = useState(false);
  const isAsking = useRef(false);

  const value = useMemo((): Position => {
    const triggerCurrentPosition = async (options?: PositionOptions) => {
      if (isAsking.current) return;
      isAsking.current = true;
      setIsLoading(true);
      try {
        setCoords(await getPosition(options));
      } catch (failure) {
        console.warn('The device gave no position:', failure);
        setCoords(undefined);
        setError(
          intl.formatMessage(
            { id: 'LLiVHh', defaultMessage: 'Your device returned the following error: "{error}"' },
            // A browser's failure has a message, but is no `Error`.
            { error: (failure as Partial<Error> | null)?.message ?? String(failure) },
          ),
        );
      }
      isAsking.current = false;
      setIsLoading(false);
    };
    return { coords, error, isLoading, triggerCurrentPosition };
  }, [coords, error, intl, isLoading]);

  return <LocationContext value={value}>{children}</LocationContext>;
}
