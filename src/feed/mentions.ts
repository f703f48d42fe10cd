import { parseText } from '#/components/rich-text/text-tokens';
import { transliterate } from '#/rules/search';

export type ReplyMention = { id: string; slug: string };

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
  return parseText(text)
    .map(({ mention, value }) => {
      const person = mentions.find(({ slug }) => slug === mention);
      return person ? `@${person.id}` : value;
    })
    .join('');
}
