import { useState, type ReactNode } from 'react';
import { Text } from 'react-native';
import { SWRConfig } from 'swr';

import { fontMaterialStyles } from '#/components/fonts';
import { useIntl } from '#/components/intl';
import { TextWrapper } from '#/components/layout';
import {
  ActionLink,
  ActionLinkOnPrimary,
  ActionLinkPrimary,
  TextRich,
} from '#/components/rich-text/text-rich';
import { TextRichTranslation, TextTranslatedWrapper } from '#/components/rich-text/translation';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';
import { useThemeNative } from '#/components/theme';

import { Case, GalleryPage } from './frame';

const press = () => console.log('pressed');

const texts: Record<string, string> = {
  en:
    'Hi @anna, the #rooftop is open! Plans: https://example.com/plans#prices, ' +
    'or write to desk@example.com or call +1 213 373 4253.',
  ar:
    'مرحبا @anna، #السطح مفتوح الآن! الأسعار: https://example.com/plans#prices ' +
    'أو اكتب إلى desk@example.com أو اتصل على +1 213 373 4253.',
};

const hostile = '@anna **never closed 😀 #tag https://example.com/a '.repeat(2000);

export default function GalleryRichText() {
  const theme = useThemeNative();
  const { locale } = useIntl();
  const [isLong, setIsLong] = useState(location.search.includes('long'));
  const text = texts[locale] ?? texts.en;
  return (
    <GalleryPage>
      <Case label="TextRich: web address, e-mail address, phone number; hashtag and mention plain">
        <TextWrapper>
          <TextRich Text={TextUniversalSubhead}>{text}</TextRich>
        </TextWrapper>
      </Case>
      <Case label="TextRich: hashtags and mentions drawn by the caller">
        <TextWrapper>
          <TextRich
            Text={TextUniversalSubhead}
            renderHashtag={({ value }) => <ActionLinkPrimary href="/suite/tag">{value}</ActionLinkPrimary>}
            renderMention={() => <ActionLinkPrimary href="/suite/profile/7">Anna Lind</ActionLinkPrimary>}
          >
            {text}
          </TextRich>
        </TextWrapper>
      </Case>
      <Case label="TextRich: on the primary colour, selectable">
        <TextWrapper style={{ backgroundColor: theme.primary }}>
          <TextWithOverflow selectable>
            <TextRich Text={TextOnPrimary} ActionLink={ActionLinkOnPrimary}>
              {text}
            </TextRich>
          </TextWithOverflow>
        </TextWrapper>
      </Case>
      <Case label="TextRich: a list of texts and elements">
        <TextWrapper>
          <TextRich Text={TextUniversalSubhead}>
            {[
              'See www.example.com ',
              <ActionLink key="link" onPress={press}>
                (more)
              </ActionLink>,
              ' today',
            ]}
          </TextRich>
        </TextWrapper>
      </Case>
      <Case label="ActionLink: plain, in a colour, disabled">
        <TextWrapper>
          <TextUniversalSubhead>
            <ActionLink onPress={press}>Plain</ActionLink>,{' '}
            <ActionLink styleColor={theme.error}>error</ActionLink>,{' '}
            <ActionLinkPrimary isDisabled onPress={press}>
              disabled
            </ActionLinkPrimary>
          </TextUniversalSubhead>
        </TextWrapper>
      </Case>
      <SWRConfig value={{ fetcher: translate, errorRetryCount: 0, provider: () => new Map() }}>
        <Case label="TextRichTranslation: answers after a second; indented; fails until pressed again">
          <TextRichTranslation url="/plans/v1.0/1/translation?locale=en-GB" />
          <TextRichTranslation isPaddingLeftAndroid url="/plans/v1.0/2/translation?locale=en-GB" />
          <TextRichTranslation url="/fails" />
        </Case>
      </SWRConfig>
      <Case label="TextTranslatedWrapper: plain, indented">
        <TextTranslatedWrapper>
          <TextUniversalSubhead>{text}</TextUniversalSubhead>
        </TextTranslatedWrapper>
        <TextTranslatedWrapper isPaddingLeftAndroid>
          <TextUniversalSubhead>{text}</TextUniversalSubhead>
        </TextTranslatedWrapper>
      </Case>
      <Case label="A text made to harm">
        <TextWrapper>
          <TextUniversalSubhead>
            <ActionLinkPrimary onPress={() => setIsLong(!isLong)}>Show 100 KB</ActionLinkPrimary>
          </TextUniversalSubhead>
        </TextWrapper>
        {isLong && (
          <TextWrapper>
            <TextRich
              Text={TextUniversalSubhead}
              renderMention={({ value }) => (
                <ActionLinkPrimary href="/suite/profile/7">{value}</ActionLinkPrimary>
              )}
            >
              {hostile}
            </TextRich>
          </TextWrapper>
        )}
      </Case>
    </GalleryPage>
  );
}

function TextOnPrimary({ children }: { children?: ReactNode }) {
  const { onPrimary } = useThemeNative();
  return <Text style={[fontMaterialStyles.textAppearanceBodyMedium, { color: onPrimary }]}>{children}</Text>;
}

let failures = 0;

async function translate(url: string) {
  await new Promise((resolve) => setTimeout(resolve, 1000));
  if (url === '/fails' && failures++ === 0) throw new Error('The first request fails.');
  return { text: '**Day pass** with a desk, coffee and the roof.\n\nMore at https://example.com.' };
}
