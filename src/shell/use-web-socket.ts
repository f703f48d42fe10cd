import { useEffect, useEffectEvent, useRef } from 'react';

import { onReturnToForeground } from '#/device/app-state';

import { connect, type Connection, type SocketHandlers } from './web-socket';

/** In milliseconds. After longer in the background, the connection may have died silently. */
const TRUSTED_ABSENCE = 30_000;

export function useWebSocket(
  getUrl: (() => Promise<string | undefined>) | undefined,
  handlers: SocketHandlers,
  key: unknown,
) {
  const connection = useRef<Connection | undefined>(undefined);
  const askUrl = useEffectEvent(async () => getUrl?.());
  const onOpen = useEffectEvent((opened: { isAgain: boolean }) => handlers.onopen?.(opened));
  const onMessage = useEffectEvent((data: string) => handlers.onmessage?.(data));
  const onClose = useEffectEvent(() => handlers.onclose?.());
  const isActive = getUrl !== undefined;

  useEffect(() => {
    if (!isActive) return undefined;
    const start = (wasLost: boolean) => {
      connection.current = connect(
        () => askUrl(),
        {
          onopen: (opened) => onOpen(opened),
          onmessage: (data) => onMessage(data),
          onclose: () => onClose(),
        },
        wasLost,
      );
    };
    start(false);
    const stopFollowing = onReturnToForeground((absence) => {
      if (absence < TRUSTED_ABSENCE) return;
      connection.current?.stop();
      start(true);
    });
    return () => {
      stopFollowing();
      connection.current?.stop();
    };
  }, [isActive, key]);

  return { send: (data: string) => connection.current?.send(data) ?? false };
}
