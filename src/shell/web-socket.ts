const PING_INTERVAL = 300_000;
const RETRY_DELAY = 5_000;

export type SocketHandlers = {
  /** `isAgain`: a reconnect, so frames may be missing. */
  onopen?: (opened: { isAgain: boolean }) => void;
  onmessage?: (data: string) => void;
  onclose?: () => void;
};

export type Connection = { send(data: string): boolean; stop(): void };

export function connect(
  getUrl: () => Promise<string | undefined>,
  handlers: SocketHandlers,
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
      if (isStopped || !url) return;
      socket = new WebSocket(url);
    } catch (error) {
      console.warn('WebSocket did not connect:', error);
      tryAgainLater();
      return;
    }
    socket.onopen = () => {
      // Phones ignore `close()` while a socket is connecting.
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
    // Only the type: the event holds the address with the token.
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
