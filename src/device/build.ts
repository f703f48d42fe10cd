import Constants from 'expo-constants';

import { demoAddress } from './demo-address';

type Settings = {
  appVersion: string;
  networkId: string;
  colorThemeAccent: string;
  colorThemeSecondary: string;
  associatedDomains: string[];
  linkScheme: string;
  urlApi: string;
  urlWs: string;
  /** The platform's web domain: a network's web portal and payment pages stand at its subdomain. */
  webDomain: string;
  /** The platform's web app, which the QR code of an event ticket opens. */
  urlApp: string;
  /** The payment pages, if not at the network's subdomain of `webDomain`. */
  urlPayment?: string;
  urlMaps: string;
  sentryDsn?: string;
  mixpanelToken?: string;
  firebaseProjectId?: string;
};

const settings = (Constants.expoConfig?.extra ?? {}) as Partial<Settings> &
  Pick<
    Settings,
    'networkId' | 'colorThemeAccent' | 'colorThemeSecondary' | 'associatedDomains' | 'linkScheme'
  >;

const isDemo = !settings.urlApi;

export const build: Settings = {
  ...settings,
  appVersion: Constants.expoConfig?.version ?? '',
  urlApi: settings.urlApi ?? `${demoAddress}/api`,
  urlWs: settings.urlWs ?? `${demoAddress.replace(/^http/, 'ws')}/ws`,
  webDomain: settings.webDomain ?? 'example.com',
  urlApp: settings.urlApp ?? `https://${settings.webDomain ?? 'example.com'}`,
  urlPayment: settings.urlPayment ?? (isDemo ? `${demoAddress}/pay` : undefined),
  urlMaps: settings.urlMaps ?? 'https://maps.google.com/maps',
};
