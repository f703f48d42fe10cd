export type IntegrationConnectionStatus = 'INTEGRATION_CONNECTION_STATUS_CONNECTED' | (string & {});

export type Network = {
  id: string;
  title: string;
  /** Web address of the network's pages, scheme included. */
  domain: string;
  subdomain: string;
  chatsEnabled?: boolean;
  twilioConnectionStatus?: IntegrationConnectionStatus;
  themeBackgroundColorTop?: string | null;
  themeBackgroundColorBottom?: string | null;
  logoUrl?: string | null;
};
