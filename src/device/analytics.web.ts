import type * as Phone from './analytics';
import { build } from './build';

// Sends nothing; the journeys read these lines in the console.

export const startAnalytics: typeof Phone.startAnalytics = () =>
  log('start', { network_id: build.networkId });

export const trackMixpanelEvent: typeof Phone.trackMixpanelEvent = (name, properties) =>
  log(name, properties);

export const identifyAnalyticsUser: typeof Phone.identifyAnalyticsUser = (userId) =>
  log(userId ? 'identify' : 'reset', { userId });

export const setAnalyticsPerson: typeof Phone.setAnalyticsPerson = ({ email, name }) =>
  log('people set', { $email: email, $name: name });

export const logScreenView: typeof Phone.logScreenView = async (routeName) =>
  log('screen_view', { screen_name: routeName, screen_class: routeName });
export const logGALoginEvent: typeof Phone.logGALoginEvent = async (params) => log('login', params);
export const logGAShareEvent: typeof Phone.logGAShareEvent = async (params) => log('share', params);
export const logGABeginCheckoutEvent: typeof Phone.logGABeginCheckoutEvent = async (params) =>
  log('begin_checkout', params);
export const logGAPurchaseEvent: typeof Phone.logGAPurchaseEvent = async (params) => log('purchase', params);

function log(event: string, properties: object = {}) {
  console.info('[analytics]', event, JSON.stringify(properties));
}
