import { onReturnToForeground } from './app-state';
import { openBrowser } from './open-address';

type BrowserWindow = {
  closed: Promise<void>;
  close: () => void;
};

export function openBrowserWindow(url: string): BrowserWindow {
  let stopWaiting = () => {};
  const closed = new Promise<void>((resolve, reject) => {
    // On Android, `openBrowser` resolves as soon as the page is open.
    stopWaiting = onReturnToForeground(() => resolve());
    openBrowser(url).catch(reject);
  });
  // The system closes the browser itself when a link leads back to the app.
  return { closed, close: () => stopWaiting() };
}
