import type { ComponentProps } from 'react';

import { MaterialIconButton } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { trackMixpanelEvent } from '#/device/analytics';
import { share } from '#/device/share';
import { isStringTrimmedEmpty } from '#/rules/names';
import type { IntegrationConnectionStatus } from '#/rules/records/networks';

import { useWifiNames } from './queries';

export function SectionWiFi({
  organizationId,
  organizationIwConnectionStatus,
  organizationWifiPassword: password,
  organizationWifiSSID: name,
}: {
  organizationId: string;
  organizationIwConnectionStatus?: IntegrationConnectionStatus;
  organizationWifiPassword?: string | null;
  organizationWifiSSID?: string | null;
}) {
  const intl = useIntl();
  const isConnected = organizationIwConnectionStatus === 'INTEGRATION_CONNECTION_STATUS_CONNECTED';
  const furtherNames = useWifiNames({ isConnected, organizationId }).filter((ssid) => ssid !== name);
  const hasOwn = !isStringTrimmedEmpty(name);
  const nameLabel = intl.formatMessage({ id: 'ka+Ucy', defaultMessage: 'Network name' });
  return (
    <>
      {hasOwn ? (
        <SectionGroup header="Wi-Fi">
          <ListItemLabelValue iconLeftNameAndroid="wifi" label={nameLabel} value={name} />
          {password ? (
            <ListItemShare
              iconLeftNameAndroid="vpn-key"
              label={intl.formatMessage({ id: '5sg7KC', defaultMessage: 'Password' })}
              value={password}
              onSharePress={() => trackMixpanelEvent('Wi-Fi Password Copied', { organizationId })}
            />
          ) : null}
        </SectionGroup>
      ) : null}
      {furtherNames.length > 0 ? (
        <SectionGroup header={hasOwn ? undefined : 'Wi-Fi'}>
          {furtherNames.map((ssid) => (
            <ListItemLabelValue key={ssid} iconLeftNameAndroid="wifi" label={nameLabel} value={ssid} />
          ))}
        </SectionGroup>
      ) : null}
    </>
  );
}

function ListItemShare({
  value,
  onSharePress,
  ...row
}: ComponentProps<typeof ListItemLabelValue> & { value: string; onSharePress?: () => void }) {
  const intl = useIntl();
  const press = () => {
    onSharePress?.();
    share({ text: value });
  };
  return (
    <ListItemLabelValue
      {...row}
      value={value}
      renderIconCustom={() => (
        <MaterialIconButton
          iconName="share"
          aria-label={intl.formatMessage({ id: 'OKhRC6', defaultMessage: 'Share' })}
          onPress={press}
        />
      )}
    />
  );
}
