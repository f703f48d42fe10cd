import { useState, type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import useSWR from 'swr';

import { useIntl } from '#/components/intl';
import { TextWrapper } from '#/components/layout';
import { Pressable } from '#/components/pressable';
import { TextUniversalSubhead, TextWithOverflow } from '#/components/texts';
import { useThemeNative } from '#/components/theme';
import { getISO6391 } from '#/rules/locales';
import { isStringTrimmedEmpty } from '#/rules/names';

import { TextMarkdown } from './text-markdown';

export type Translation = { text?: string | null };

/** Whether to offer a translation. */
export function isTranslation(
  text: string | null | undefined,
  contentLanguage: string | null | undefined,
  locale: string,
): boolean {
  const language = getISO6391(locale);
  return !!contentLanguage && !!language && contentLanguage !== language && !isStringTrimmedEmpty(text);
}

/** Needs the text as its `key`, so that it starts anew for another text. */
export function TextRichTranslation({
  url,
  isPaddingLeftAndroid,
  selectable,
  renderHashtag,
}: Pick<ComponentProps<typeof TextMarkdown>, 'renderHashtag'> & {
  url: string;
  isPaddingLeftAndroid?: boolean;
  selectable?: boolean;
}) {
  const intl = useIntl();
  const { onSurface38, primary } = useThemeNative();
  const [isWanted, setIsWanted] = useState(false);
  const { data, isValidating, mutate } = useSWR<Translation>(isWanted ? url : null, {
    revalidateOnFocus: false,
    revalidateOnReconnect: false,
  });
  if (data?.text) {
    return (
      <TextTranslatedWrapper isPaddingLeftAndroid={isPaddingLeftAndroid}>
        <TextWithOverflow selectable={selectable}>
          <TextMarkdown Text={TextUniversalSubhead} renderHashtag={renderHashtag}>
            {data.text}
          </TextMarkdown>
        </TextWithOverflow>
      </TextTranslatedWrapper>
    );
  }
  return (
    <TextWrapper isPaddingLeftAndroid={isPaddingLeftAndroid}>
      <Pressable
        role="link"
        disabled={isValidating}
        // Not over the text above, which may end with a link.
        hitSlop={{ top: 8, bottom: 14, left: 14, right: 14 }}
        style={styles.link}
        onPress={() => (isWanted ? void mutate() : setIsWanted(true))}
      >
        <TextUniversalSubhead styleColor={isValidating ? onSurface38 : primary}>
          {intl.formatMessage({ id: 'Cy9aS4', defaultMessage: 'See translation' })}
        </TextUniversalSubhead>
      </Pressable>
    </TextWrapper>
  );
}

export function TextTranslatedWrapper({
  children,
  isPaddingLeftAndroid,
}: {
  children: ReactNode;
  isPaddingLeftAndroid?: boolean;
}) {
  const { surfaceVariant } = useThemeNative();
  return (
    <View style={styles.row}>
      {isPaddingLeftAndroid && <View style={styles.indent} />}
      <View style={[styles.bar, { backgroundColor: surfaceVariant }]} />
      <View style={styles.content}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start' },
  row: { width: '100%', flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingVertical: 4 },
  indent: { width: 56 - 8, flexShrink: 0 },
  bar: { width: 4 },
  content: { flex: 1 },
});
