import type { ImageViewerInputs } from '#/components/image-viewer';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { SectionCover } from '#/components/page-heads';
import { SectionDescription } from '#/components/rich-text/description';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import type { Resource } from '#/rules/records/resources';

export function ResourcePicture({
  resource: { image, title },
  ...cover
}: ImageViewerInputs & { resource: Resource }) {
  return <SectionCover {...cover} title={title} url={image?.url} />;
}

export function ResourceDescription({ resource: { id, description, locale } }: { resource: Resource }) {
  return (
    <SectionDescription
      locale={locale}
      markdown={description}
      translationPath={fillPath('/resources/v1.0/:id/translation', { id })}
    />
  );
}

export function SectionCapacity({ resource: { capacity, type } }: { resource: Resource }) {
  const intl = useIntl();
  if (capacity == null) return null;
  return (
    <SectionGroup>
      <ListItemLabelValue isPaddingLeftAndroid label={getCapacityLabel(intl, type)} value={capacity} />
    </SectionGroup>
  );
}

function getCapacityLabel(intl: AppIntl, type: Resource['type']): string {
  switch (type) {
    case 'equipment':
      return intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' });
    case 'parkingLot':
      return intl.formatMessage({ id: '/DHrfB', defaultMessage: 'Parking space quantity' });
    default:
      return intl.formatMessage({ id: 'O/1K01', defaultMessage: 'Seating capacity' });
  }
}
