import { useNavigation } from '#/components/navigation';
import { shareLink } from '#/device/share';
import type { Resource } from '#/rules/records/resources';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useNetworkDomain } from '#/shell/queries';

export function useOpenDetails() {
  const navigation = useNavigation();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  return (resource: Resource) =>
    navigation.navigate('ModalOrganizationResourceDetails', { membershipRoleType, organization, resource });
}

export function useResourceButtons({
  path,
  properties,
  resource,
}: {
  path: string;
  properties: Record<string, string>;
  resource: Resource | undefined;
}) {
  const domain = useNetworkDomain();
  const organization = useOrganization();
  const openDetails = useOpenDetails();
  if (!resource) return undefined;
  return [
    { icon: 'info', onPress: () => openDetails(resource) },
    {
      icon: 'share',
      onPress: () =>
        shareLink({
          properties: { ...properties, organizationId: organization.id },
          url: domain + path,
        }),
    },
  ];
}
