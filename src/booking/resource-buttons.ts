import { useNavigation } from '#/components/navigation';
import { shareLink } from '#/device/share';
import type { Resource } from '#/rules/records/resources';
import { useOrganization, useRoleType } from '#/shell/location-loader';
import { useNetworkDomain } from '#/shell/queries';

/** The details of a resource, and the link to its page, for the header there. */
export function useResourceButtons({
  path,
  properties,
  resource,
}: {
  path: string;
  /** What product analytics learn of a shared link, beside the location. */
  properties: Record<string, string>;
  resource: Resource | undefined;
}) {
  const domain = useNetworkDomain();
  const navigation = useNavigation();
  const organization = useOrganization();
  const membershipRoleType = useRoleType();
  if (!resource) return undefined;
  return [
    {
      icon: 'info',
      onPress: () =>
        navigation.navigate('ModalOrganizationResourceDetails', {
          membershipRoleType,
          organization,
          resource,
        }),
    },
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
