import { useState } from 'react';

import { ProgressiveImage } from '#/components/images';
import { useIntl } from '#/components/intl';
import { TextWrapper } from '#/components/layout';
import { renderMarkdownToString } from '#/components/rich-text/markdown';
import { TextMarkdown } from '#/components/rich-text/text-markdown';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';

import { Case, GalleryPage } from './frame';
import { picture } from './pictures';

const texts: Record<string, string> = {
  en: `**Bold**, *italic*, ***both***, ~~struck through~~, \`code\`, ==highlight==, ==\`both\`==
Call +1 **213** 373 4253 or +1 213 373 4253, ext. 12; write to desk@example.com.

# A heading keeps its marker
> a quote too
- and a list

\`\`\`
Wi-Fi: Lunvara
  Password: **not bold** https://example.com
\`\`\`
A [link](example.com/plans), an [e-mail](mailto:desk@example.com), a [bad one](javascript:alert(1)).
(https://example.com) stays plain, https://example.com/a does not. #rooftop`,
  ar: `**نص عريض**، *مائل*، ~~مشطوب~~، \`رمز\`، ==تمييز==
اتصل على +1 213 373 4253 أو اكتب إلى desk@example.com.

- قائمة

\`\`\`
Wi-Fi: Lunvara
\`\`\`
هذا [رابط](example.com/plans) و https://example.com/a و #السطح`,
};

const hostile = {
  'one line': '@anna **never closed 😀 [open ` '.repeat(3200),
  lines: '@anna **closed** 😀 #tag https://example.com/a\n'.repeat(2100),
  paragraphs: '*a*\n\n'.repeat(20_000),
};

export default function GalleryMarkdown() {
  const { locale } = useIntl();
  const [long, setLong] = useState<string>();
  const text = texts[locale] ?? texts.en!;
  return (
    <GalleryPage>
      <Case label="TextMarkdown">
        <Description text={text} />
      </Case>
      <Case label="TextMarkdown: hashtags drawn by the caller, selectable">
        <TextWrapper>
          <TextWithOverflow selectable>
            <TextMarkdown
              Text={TextUniversalSubhead}
              renderHashtag={({ value }) => <ActionLinkPrimary href="/suite/tag">{value}</ActionLinkPrimary>}
            >
              #rooftop and #garden, **#bold** too
            </TextMarkdown>
          </TextWithOverflow>
        </TextWrapper>
      </Case>
      <Case label="TextMarkdown: images drawn by the caller">
        <TextWrapper>
          <TextMarkdown
            Text={TextUniversalSubhead}
            renderImage={({ alt, src }) => (
              <ProgressiveImage alt={alt} url={src} styleWidth={200} styleAspectRatio={2} />
            )}
          >
            {`Before ![The roof](${picture}) after`}
          </TextMarkdown>
        </TextWrapper>
      </Case>
      <Case label="renderMarkdownToString">
        <TextWrapper>
          <TextUniversalSubhead>{renderMarkdownToString({ markdown: text })}</TextUniversalSubhead>
        </TextWrapper>
      </Case>
      <Case label="Texts made to harm: 100 KB" row>
        {Object.entries(hostile).map(([name, content]) => (
          <TextUniversalSubhead key={name}>
            <ActionLinkPrimary onPress={() => setLong(content)}>{name}</ActionLinkPrimary>
          </TextUniversalSubhead>
        ))}
      </Case>
      {long && <Description text={long} />}
    </GalleryPage>
  );
}

function Description({ text }: { text: string }) {
  return (
    <TextWrapper>
      <TextWithOverflow>
        <TextMarkdown Text={TextUniversalSubhead}>{text}</TextMarkdown>
      </TextWithOverflow>
    </TextWrapper>
  );
}
