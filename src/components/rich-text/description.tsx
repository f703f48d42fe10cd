import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';
import { isStringTrimmedEmpty } from '#/rules/names';
import { fillPath } from '#/rules/paths';

import { TextMarkdown } from './text-markdown';
import { isTranslation, TextRichTranslation } from './translation';

type DescriptionProps = {
  /** The language in which it is written. */
  locale?: string | null;
  markdown: string | null | undefined;
  /** Without one there is no translation. */
  translationPath?: string;
};

/** A section for a description, unless there is none. */
export function SectionDescription(description: DescriptionProps) {
  if (isStringTrimmedEmpty(description.markdown)) return null;
  return (
    <SectionGroup>
      <Description {...description} />
    </SectionGroup>
  );
}

/** What something is, in its location's words and in a machine's translation. */
export function Description({ locale, markdown, translationPath }: DescriptionProps) {
  const intl = useIntl();
  if (!markdown || isStringTrimmedEmpty(markdown)) return null;
  return (
    <>
      <TextWrapper isPaddingLeftAndroid>
        <TextWithOverflow>
          <TextMarkdown Text={TextUniversalSubhead}>{markdown}</TextMarkdown>
        </TextWithOverflow>
      </TextWrapper>
      {translationPath && isTranslation(markdown, locale, intl.locale) ? (
        <TextRichTranslation
          isPaddingLeftAndroid
          key={markdown}
          url={fillPath(translationPath, {}, { locale: intl.locale })}
        />
      ) : null}
    </>
  );
}
