const PING_INTERVAL = 300_000;
const RETRY_DELAY = 5_000;

export type SocketHandlers = {
  /** `isAgain`: not at the first try, so something may have been missed. */
  onopen?: (opened: { isAgain: boolean }) => void;
  onmessage?: (data: string) => void;
  onclose?: () => void;
};

export type Connection = { send(data: string): boolean; stop(): void };

/** A socket that connects again after each loss, with a new address each time. */
export function connect(
  getUrl: () => Promise<string | undefined>,
  handlers: SocketHandlers,
  /** This connection takes the place of one that may have missed something. */
  wasLost = false,
): Connection {
  let socket: WebSocket | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let ping: ReturnType<typeof setInterval> | undefined;
  let isAgain = wasLost;
  let isStopped = false;

  const send = (data: string) => {
    if (socket?.readyState !== WebSocket.OPEN) return false;
    try {
      socket.send(data);
      return true;
    } catch (error) {
      console.warn('WebSocket send:', error);
      return false;
    }
  };

  const open = async () => {
    try {
      const url = await getUrl();
      // The member may have signed out while the token was on its way.
      if (isStopped || !url) return;
      socket = new WebSocket(url);
    } catch (error) {
      console.warn('WebSocket did not connect:', error);
      tryAgainLater();
      return;
    }
    socket.onopen = () => {
      // On a phone, closing a socket that is not open yet does nothing.
      if (isStopped) return socket?.close();
      console.info('WebSocket onopen.');
      ping = setInterval(() => {
        console.info('WebSocket ping.');
        send('{"action":"ping"}');
      }, PING_INTERVAL);
      handlers.onopen?.({ isAgain });
    };
    socket.onmessage = ({ data }) => {
      if (!isStopped) handlers.onmessage?.(String(data));
    };
    // Not the event itself: it holds the address, and with it the token.
    socket.onerror = ({ type }) => console.info('WebSocket onerror:', type);
    socket.onclose = ({ code, reason }) => {
      console.info('WebSocket onclose:', code, reason);
      clearInterval(ping);
      handlers.onclose?.();
      tryAgainLater();
    };
  };

  const tryAgainLater = () => {
    isAgain = true;
    if (!isStopped) retry = setTimeout(open, RETRY_DELAY);
  };

  open();
  return {
    send,
    stop() {
      isStopped = true;
      clearTimeout(retry);
      clearInterval(ping);
      socket?.close();
    },
  };
}
