import type { ComponentProps } from 'react';

import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';

import { TextMarkdown } from './text-markdown';
import { isTranslation, TextRichTranslation } from './translation';

type DescriptionProps = {
  /** The language of `markdown`. */
  locale?: string | null;
  markdown: string | null | undefined;
  translationPath?: string;
};

export function SectionDescription(description: DescriptionProps) {
  if (isStringTrimmedEmpty(description.markdown)) return null;
  return (
    <SectionGroup>
      <Description {...description} />
    </SectionGroup>
  );
}

export function Description({
  locale,
  markdown,
  translationPath,
  isPaddingLeftAndroid = true,
  renderHashtag,
  selectable,
}: DescriptionProps & Omit<ComponentProps<typeof TextRichTranslation>, 'url'>) {
  const intl = useIntl();
  if (!markdown || isStringTrimmedEmpty(markdown)) return null;
  return (
    <>
      <TextWrapper isPaddingLeftAndroid={isPaddingLeftAndroid}>
        <TextWithOverflow selectable={selectable}>
          <TextMarkdown Text={TextUniversalSubhead} renderHashtag={renderHashtag}>
            {markdown}
          </TextMarkdown>
        </TextWithOverflow>
      </TextWrapper>
      {translationPath && isTranslation(markdown, locale, intl.locale) ? (
        <TextRichTranslation
          key={markdown}
          isPaddingLeftAndroid={isPaddingLeftAndroid}
          renderHashtag={renderHashtag}
          selectable={selectable}
          url={fillPath(translationPath, {}, { locale: intl.locale })}
        />
      ) : null}
    </>
  );
}
