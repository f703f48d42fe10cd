import { openBrowserAsync, WebBrowserPresentationStyle } from 'expo-web-browser';
import { Linking } from 'react-native';

import { encodeWebAddress, getAppPath, isLocalAddress, isWebAddress } from '#/rules/web-addresses';

import { build } from './build';

export function openURLInAppOrEmbedded(url: string, linkTo: (path: string) => void) {
  const path = getAppPath(url, build.associatedDomains);
  if (path !== undefined) linkTo(path);
  else void openURLEmbedded(url);
}

export async function openURLEmbedded(url: string) {
  if (isLocalAddress(url, build.linkScheme)) return console.warn('A link into the phone was not opened.');
  if (!isWebAddress(url)) return openURLWithSystem(url);
  try {
    await openBrowser(url);
  } catch (error) {
    console.error('The browser did not open:', error);
  }
}

export async function openBrowser(url: string) {
  await openBrowserAsync(encodeWebAddress(url), {
    controlsColor: build.colorThemeSecondary,
    createTask: false,
    enableDefaultShareMenuItem: false,
    presentationStyle: WebBrowserPresentationStyle.FORM_SHEET,
  });
}

export async function openURLWithSystem(url: string) {
  try {
    await Linking.openURL(url.startsWith('tel:') ? getDialledAddress(url) : url);
  } catch (error) {
    console.warn('The system has nothing to open the address with:', error);
  }
}

/** Some diallers refuse spaces, and would dial the zero of "+44 (0)20 …". Only Italian numbers (+39) keep it. */
function getDialledAddress(url: string): string {
  return url.replace(/\s/g, '').replace(/(\+(?!39)[^(]+)\(0\)/, '$1');
}
