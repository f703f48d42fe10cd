import type { Mixpanel } from 'mixpanel-react-native';

import { build } from './build';

export type EventProperties = Record<string, string | number | boolean | null | undefined>;
export type PaymentEvent = { currency?: string; items?: never[]; value?: number };

let mixpanel: Mixpanel | undefined;
type Firebase = typeof import('@react-native-firebase/analytics');

const superProperties = { network_id: build.networkId };

export function startAnalytics() {
  if (!build.mixpanelToken) return;
  const { Mixpanel } = require('mixpanel-react-native') as typeof import('mixpanel-react-native');
  mixpanel = new Mixpanel(build.mixpanelToken, false);
  mixpanel
    .init(false, superProperties)
    .catch((error: unknown) => console.warn('Analytics did not start:', error));
}

export function trackMixpanelEvent(name: string, properties?: EventProperties) {
  log(name, properties);
  mixpanel?.track(name, properties);
}

export function identifyAnalyticsUser(userId: string | undefined) {
  log(userId ? 'identify' : 'reset', { userId });
  if (userId) {
    mixpanel?.identify(userId).catch((error: unknown) => console.warn('Analytics identity:', error));
  } else {
    mixpanel?.reset();
    // `reset` has removed them.
    mixpanel?.registerSuperProperties(superProperties);
  }
}

export function setAnalyticsPerson(person: { email: string; name?: string }) {
  log('people set', { $email: person.email, $name: person.name });
  mixpanel?.getPeople().set({ $email: person.email, $name: person.name });
}

export const logScreenView = (routeName: string) =>
  logFirebase('screen_view', { screen_name: routeName, screen_class: routeName });
export const logGALoginEvent = (params: { method: string }) => logFirebase('login', params);
export const logGAShareEvent = (params: { content_type: string; item_id: string; method: string }) =>
  logFirebase('share', params);
export const logGABeginCheckoutEvent = (params: PaymentEvent) => logFirebase('begin_checkout', params);
export const logGAPurchaseEvent = (params: PaymentEvent) => logFirebase('purchase', params);

async function logFirebase(event: string, params: Record<string, unknown>) {
  log(event, params);
  if (!build.firebaseProjectId) return;
  try {
    const { getAnalytics, logEvent } = require('@react-native-firebase/analytics') as Firebase;
    await logEvent(getAnalytics(), event, params);
  } catch (error) {
    console.warn('Analytics event not sent:', event, error);
  }
}

function log(event: string, properties: object = {}) {
  if (__DEV__) console.info('[analytics]', event, JSON.stringify(properties));
}
