import { onReturnToForeground } from './app-state';
import { openBrowser } from './open-address';

/** A web page that lies over the app. */
type BrowserWindow = {
  /** Resolves when the member returns; rejects if no browser opened. */
  closed: Promise<void>;
  close: () => void;
};

export function openBrowserWindow(url: string): BrowserWindow {
  let stopWaiting = () => {};
  const closed = new Promise<void>((resolve, reject) => {
    stopWaiting = onReturnToForeground(() => resolve());
    openBrowser(url).catch(reject);
  });
  // The system closes the browser itself when a link leads back to the app.
  return { closed, close: () => stopWaiting() };
}
