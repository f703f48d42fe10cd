import { MaterialIconPrimary } from '#/components/icons';
import { TextWrapper } from '#/components/layout';
import { TextMarkdown } from '#/components/rich-text/text-markdown';
import {
  TextUniversalCenterH1,
  TextUniversalCenterSmall,
  TextUniversalCenterSmallSecondary,
  TextUniversalRichMediumWithIcon,
  TextUniversalSubhead,
  TextUniversalSubheadSecondary,
  TextWithOverflow,
} from '#/components/texts';

import { Case, GalleryPage } from './frame';

const notes = 'Bring a badge. Questions: desk@example.com or https://example.com/help, +1 213 373 4253.';

export default function GalleryTexts() {
  return (
    <GalleryPage>
      <Case label="TextUniversalSubhead; secondary, with an icon, indented">
        <TextUniversalSubhead>Running text</TextUniversalSubhead>
        <TextUniversalSubheadSecondary>March 4 – 6</TextUniversalSubheadSecondary>
        <TextUniversalSubheadSecondary iconLeftNameAndroid="place">
          Karl Johans gate 1, Oslo
        </TextUniversalSubheadSecondary>
        <TextUniversalSubheadSecondary isPaddingLeftAndroid>Lined up with it</TextUniversalSubheadSecondary>
      </Case>
      <Case label="TextUniversalRichMediumWithIcon">
        <TextUniversalRichMediumWithIcon iconLeftNameAndroid="notes">{notes}</TextUniversalRichMediumWithIcon>
        <TextUniversalRichMediumWithIcon>{notes}</TextUniversalRichMediumWithIcon>
      </Case>
      <Case label="Centred">
        <TextUniversalCenterH1 label="Alexandra Montgomery">
          <MaterialIconPrimary name="verified-user" />
        </TextUniversalCenterH1>
        <TextUniversalCenterSmall selectable>I build boats and small databases.</TextUniversalCenterSmall>
        <TextUniversalCenterSmallSecondary styleColor="#ff0000">
          Member since 2019
        </TextUniversalCenterSmallSecondary>
      </Case>
      <Case label="TextWithOverflow around a selectable description">
        <TextWrapper>
          <TextWithOverflow selectable>
            <TextMarkdown
              Text={TextUniversalSubhead}
            >{`**Open daily.** ${notes}\n\n${'Averylongwordwithoutanyspaces'.repeat(4)}`}</TextMarkdown>
          </TextWithOverflow>
        </TextWrapper>
      </Case>
    </GalleryPage>
  );
}
