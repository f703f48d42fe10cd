import { useRoute } from '#/components/navigation';
import { PageBodyErrorNoPermission } from '#/components/page-bodies';
import { hasMembershipVisibilityAccess } from '#/rules/access';
import { fillPath } from '#/rules/paths';
import { useIsRoleKnown, useOrganization, useRoleType } from '#/shell/location-loader';
import { LocationPage } from '#/shell/location-page';
import { PageBodyNoAccess } from '#/shell/no-access';
import { PageBodyRecord } from '#/shell/record-page';

import { useResource } from './queries';
import { PageBodyOffice, PageBodyResource } from './resource-body';
import { useResourceButtons } from './resource-buttons';
import { desks, equipment, offices, parking, type ResourceKind } from './resource-kinds';

export const PageOrganizationDeskMain = () => <PageResource kind={desks} />;
export const PageOrganizationEquipmentItemMain = () => <PageResource kind={equipment} />;
export const PageOrganizationOfficeMain = () => <PageResource kind={offices} />;
export const PageOrganizationParkingLotMain = () => <PageResource kind={parking} />;

function PageResource({ kind }: { kind: ResourceKind }) {
  const { id: organizationId } = useOrganization();
  const membershipRoleType = useRoleType();
  const isRoleKnown = useIsRoleKnown();
  const { [kind.idParam]: id = '' } = useRoute<Record<string, string>>().params;
  const query = useResource({ id, organizationId, types: kind.types });
  const rightButtons = useResourceButtons({
    path: fillPath(`/suite/organizations/:organizationId/${kind.name}/:id`, { organizationId, id }),
    properties: { [kind.idParam]: id },
    resource: query.record,
  });
  return (
    <LocationPage titleText={query.record?.title ?? ''} rightButtons={rightButtons}>
      <PageBodyRecord query={query} errorText={kind.failed} notFoundText={kind.notFound}>
        {(record) => {
          if (!hasMembershipVisibilityAccess(membershipRoleType, record.visibilityType)) {
            return isRoleKnown ? <PageBodyErrorNoPermission /> : <PageBodyNoAccess />;
          }
          const PageBody = kind.name === 'offices' ? PageBodyOffice : PageBodyResource;
          return <PageBody kind={kind} resource={record} />;
        }}
      </PageBodyRecord>
    </LocationPage>
  );
}
