import { build } from './build';
import type * as Phone from './links';

// The journeys and the demo's payment page send "app-link" events: links that arrive while the app runs.

export const getInitialLink: typeof Phone.getInitialLink = async () =>
  `${build.linkScheme}://${location.pathname.slice(1)}${location.search}`;

export const followLinks: typeof Phone.followLinks = (listener) => {
  const onLink = (event: Event) => listener(String((event as CustomEvent).detail));
  window.addEventListener('app-link', onLink);
  return () => window.removeEventListener('app-link', onLink);
};
