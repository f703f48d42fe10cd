import humanizeDuration from 'humanize-duration';

import { HeaderForClosableModals } from '#/components/headers';
import { withImageViewer, type ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodySections } from '#/components/modal-bodies';
import { useRoute, type ModalParams } from '#/components/navigation';
import { getHumanizeDateConfig } from '#/rules/date-texts';
import type { Resource } from '#/rules/records/resources';
import { getRoomPreparationTimeIntervalLabel } from '#/rules/room-calendar';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { SectionPricing, type PricingInputs } from './pricing';
import { ResourceDescription, ResourcePicture, SectionCapacity } from './resource-head';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationResourceDetails: PricingInputs;
  }
}

export function ModalOrganizationResourceDetails() {
  const { params } = useRoute<ModalParams['ModalOrganizationResourceDetails']>();
  useTrackMixpanelPageViewedEvent({ page: 'Resource Details' });
  return (
    <>
      <HeaderForClosableModals titleText={params.resource.title} />
      <Details {...params} />
    </>
  );
}

const Details = withImageViewer(function Details({
  onImageOpenPress,
  ...place
}: PricingInputs & ImageViewerInputs) {
  const { resource } = place;
  return (
    <ModalBodySections>
      {resource.image?.url ? (
        <ResourcePicture resource={resource} onImageOpenPress={onImageOpenPress} />
      ) : null}
      <ResourceDescription resource={resource} />
      <SectionCapacity resource={resource} />
      {resource.type === 'office' ? null : <SectionBookingLength resource={resource} />}
      <SectionPricing {...place} />
    </ModalBodySections>
  );
});

function SectionBookingLength({
  resource: { maximumTime, minimumTime, preparationMinutes, type },
}: {
  resource: Resource;
}) {
  const intl = useIntl();
  const format = (minutes: number) => humanizeDuration(minutes * 60_000, getHumanizeDateConfig(intl.locale));
  const isPrepared =
    type === 'room' &&
    preparationMinutes &&
    preparationMinutes !== 'PROPERTY_PREPARATION_MINUTES_ZERO_MINUTES';
  return (
    <SectionGroup
      footer={
        isPrepared
          ? intl.formatMessage(
              { id: 'JiOYkS', defaultMessage: 'Preparation time between bookings is {preparationMinutes}.' },
              { preparationMinutes: getRoomPreparationTimeIntervalLabel(intl, preparationMinutes) },
            )
          : undefined
      }
    >
      <ListItemLabelValue
        isPaddingLeftAndroid
        label={intl.formatMessage({ id: 'vNhvR7', defaultMessage: 'Min time' })}
        value={format(minimumTime)}
      />
      <ListItemLabelValue
        isPaddingLeftAndroid
        label={intl.formatMessage({ id: 'XoWfca', defaultMessage: 'Max time' })}
        value={format(maximumTime)}
      />
    </SectionGroup>
  );
}
