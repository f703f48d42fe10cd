import type { ImageViewerInputs } from '#/components/image-viewer';
import { ProgressiveImage } from '#/components/images';
import { useIntl } from '#/components/intl';
import { getMediaMobileMaxWidth, SectionGroup, TextWrapper } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { SectionRowCenter } from '#/components/page-heads';
import { TextMarkdown } from '#/components/rich-text/text-markdown';
import { isTranslation, TextRichTranslation } from '#/components/rich-text/translation';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';
import type { AppIntl } from '#/rules/intl';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Resource } from '#/rules/records/resources';

/** The picture of a resource, which opens on the whole screen, or what stands for one. */
export function ResourcePicture({
  resource: { image, title },
  onImageOpenPress,
}: ImageViewerInputs & { resource: Resource }) {
  const url = image?.url;
  return (
    <SectionRowCenter hideMarginBottom={false}>
      <ProgressiveImage
        alt={title}
        styleAspectRatio={2}
        styleMaxWidth={getMediaMobileMaxWidth()}
        url={url}
        onPress={url ? () => onImageOpenPress({ media: [{ url }] }) : undefined}
      />
    </SectionRowCenter>
  );
}

export function ResourceDescription({ resource: { id, description, locale } }: { resource: Resource }) {
  const intl = useIntl();
  if (isStringTrimmedEmpty(description)) return null;
  return (
    <SectionGroup>
      <TextWrapper isPaddingLeftAndroid>
        <TextWithOverflow>
          <TextMarkdown Text={TextUniversalSubhead}>{description}</TextMarkdown>
        </TextWithOverflow>
      </TextWrapper>
      {isTranslation(description, locale, intl.locale) ? (
        <TextRichTranslation
          isPaddingLeftAndroid
          key={description}
          url={fillPath('/resources/v1.0/:id/translation', { id }, { locale: intl.locale })}
        />
      ) : null}
    </SectionGroup>
  );
}

/** How many can use the resource at once. */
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
