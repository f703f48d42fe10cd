import { openBrowserAsync } from 'expo-web-browser';
import { Linking } from 'react-native';
import { beforeEach, expect, test, vi } from 'vitest';

import { openURLEmbedded, openURLInAppOrEmbedded } from './open-address';

vi.mock('expo-web-browser', () => ({ openBrowserAsync: vi.fn(), WebBrowserPresentationStyle: {} }));
vi.mock('react-native', () => ({ Linking: { openURL: vi.fn() } }));
vi.mock('./build', () => ({ build: { associatedDomains: ['app.example.com'], linkScheme: 'lunvara' } }));

const screen = vi.fn<(path: string) => void>();
const page = vi.mocked(openBrowserAsync);
const system = vi.mocked(Linking.openURL);

beforeEach(() => {
  vi.resetAllMocks();
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
});

test.each([
  ['https://app.example.com/suite/events/9?tab=1', { screen: ['/suite/events/9?tab=1'] }],
  ['https://app.example.com/privacy', { page: ['https://app.example.com/privacy'] }],
  ['https://example.com/a%20b c', { page: ['https://example.com/a%20b%20c'] }],
  ['mailto:anna@example.com', { system: ['mailto:anna@example.com'] }],
  ['tel:+44 (0)20 7946 0123', { system: ['tel:+442079460123'] }],
  ['tel:+39 (0)6 12345678', { system: ['tel:+39(0)612345678'] }],
  ['http://localhost/x', { system: ['http://localhost/x'] }],
  ['file:///data/secrets.xml', {}],
  ['lunvara://suite/login?token=1', {}],
])('the link %s opens in %o', (url, opened) => {
  openURLInAppOrEmbedded(url, screen);
  const calls = { screen, page, system };
  const openedIn = Object.entries(calls).filter(([, { mock }]) => mock.calls.length > 0);
  expect(Object.fromEntries(openedIn.map(([name, { mock }]) => [name, [mock.calls[0]![0]]]))).toEqual(opened);
});

test('an app link that somebody entered is not passed to the system', async () => {
  await openURLEmbedded('lunvara://suite/login?token=1');
  expect(system).not.toHaveBeenCalled();
});

test('an address that cannot be opened is only logged', async () => {
  page.mockRejectedValue(new Error('no browser'));
  system.mockRejectedValue(new Error('no app'));
  await openURLEmbedded('https://example.com');
  await openURLEmbedded('tel:123');
  expect(console.error).toHaveBeenCalledOnce();
  expect(console.warn).toHaveBeenCalledOnce();
});
