import { createContext, useContext, useMemo, useRef, useState, type ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { getPosition, type Coordinates, type PositionOptions } from '#/device/position';

type LocationValue = {
  coords?: Coordinates;
  /** Why there are no coordinates. */
  error?: string;
  isLoading: boolean;
  /** Asks the device, once for all who ask meanwhile; callers have the permission by then. */
  triggerCurrentPosition: (options?: PositionOptions) => Promise<Coordinates | undefined>;
};

const LocationContext = createContext<LocationValue>({
  isLoading: false,
  triggerCurrentPosition: async () => undefined,
});

/** The device's position, the same for every screen. */
export function useLocation(): LocationValue {
  return useContext(LocationContext);
}

export function LocationProvider({ children }: { children: ReactNode }) {
  const intl = useIntl();
  const [coords, setCoords] = useState<Coordinates>();
  const [error, setError] = useState<string>();
  const [isLoading, setIsLoading] = useState(false);
  const underWay = useRef<Promise<Coordinates | undefined>>(undefined);

  const value = useMemo((): LocationValue => {
    const ask = async (options?: PositionOptions) => {
      setIsLoading(true);
      try {
        const position = await getPosition(options);
        setCoords(position);
        return position;
      } catch (failure) {
        console.warn('The device gave no position:', failure);
        setCoords(undefined);
        setError(
          intl.formatMessage(
            { id: 'LLiVHh', defaultMessage: 'Your device returned the following error: "{error}"' },
            // A browser's failure has a message, but is no error.
            { error: (failure as Partial<Error> | null)?.message ?? String(failure) },
          ),
        );
        return undefined;
      } finally {
        underWay.current = undefined;
        setIsLoading(false);
      }
    };
    const triggerCurrentPosition = (options?: PositionOptions) => (underWay.current ??= ask(options));
    return { coords, error, isLoading, triggerCurrentPosition };
  }, [coords, error, intl, isLoading]);

  return <LocationContext value={value}>{children}</LocationContext>;
}
