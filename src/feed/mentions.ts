import { parseText } from '#/components/rich-text/text-tokens';
import { transliterate } from '#/rules/search';

/** The person replied to: the word after the "@", and the id to send instead. */
export type ReplyMention = { id: string; slug: string };

/** "Anna-Maria O'Neil & Co" gives "anna-maria-o-neil-and-co", a Korean name gives "". */
export function slugify(name: string): string {
  return transliterate(name.replaceAll('&', 'and'))
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
}

/** The comment's text to send. Replaces only mentions, not parts of email addresses. */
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
