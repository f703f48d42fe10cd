import { parseText } from '#/components/rich-text/text-tokens';
import { transliterate } from '#/rules/search';

/** Whom the member answers: the word after the "@", and the id that the platform wants in its place. */
export type ReplyMention = { id: string; slug: string };

/** "Anna-Maria O'Neil & Co" is "anna-maria-o-neil-and-co"; nothing is left of a name in Korean. */
export function slugify(name: string): string {
  return transliterate(name.replaceAll('&', 'and'))
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
}

export function getTextWithMentionsByUserId({
  mentions,
  text,
}: {
  mentions: ReplyMention[];
  text: string;
}): string {
  return [...mentions]
    .sort((a, b) => b.slug.length - a.slug.length || (a.slug < b.slug ? -1 : 1))
    .reduce((result, { id, slug }) => result.replaceAll(`@${slug}`, () => `@${id}`), text);
}

/** A comment as it is sent. Only what the composer shows as a mention is one, not the end of an e-mail address. */
export function getSentText({ mentions, text }: { mentions: ReplyMention[]; text: string }): string {
  return parseText(text)
    .map(({ mention, value }) =>
      mentions.some(({ slug }) => slug === mention)
        ? getTextWithMentionsByUserId({ mentions, text: value })
        : value,
    )
    .join('');
}
