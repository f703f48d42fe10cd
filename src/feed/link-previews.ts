import { parseText } from '#/components/rich-text/text-tokens';
import type { Og } from '#/rules/records/feed';

/** What is known of a link in a text that is being written. */
export type OgState = {
  /** The link as it is written. */
  key: string;
  /** Nothing of a page that did not answer. */
  data?: Og;
  isScraping: boolean;
  /** The member does not want its preview. */
  isDismissed: boolean;
};

type LinkPreviews = {
  ogStateByUrl: Record<string, OgState>;
  /** The links as they stand in the text, repeats included. */
  ogUrlOrder: string[];
};

/** Only a pasted list has more links, and each one is a request. */
const LINKS_MAX = 20;

export function getOgsFromText(text: string): string[] {
  return parseText(text)
    .filter(({ type }) => type === 'link')
    .map(({ value }) => value);
}

/** The preview that the post will have: of the first link that the member has not closed, even if there is none. */
export function getOgActive({ ogStateByUrl, ogUrlOrder }: LinkPreviews): OgState | undefined {
  return ogUrlOrder.map((url) => ogStateByUrl[url]).find((state) => state && !state.isDismissed);
}

export function isOgScraping({ ogStateByUrl, ogUrlOrder }: LinkPreviews): boolean {
  return ogUrlOrder.some((url) => ogStateByUrl[url]?.isScraping);
}

export function createPreviews(og: Og | null | undefined): LinkPreviews {
  if (!og?.url) return { ogStateByUrl: {}, ogUrlOrder: [] };
  return {
    ogStateByUrl: { [og.url]: { key: og.url, data: og, isDismissed: false, isScraping: false } },
    ogUrlOrder: [og.url],
  };
}

/** The previews after the text has changed, and the links that are new in it. */
export function updatePreviews(previews: LinkPreviews, text: string) {
  const ogUrlOrder = getOgsFromText(text).slice(0, LINKS_MAX);
  const states = ogUrlOrder.map((url): [string, OgState] => [
    url,
    previews.ogStateByUrl[url] ?? { key: url, isDismissed: false, isScraping: true },
  ]);
  return {
    previews: { ogStateByUrl: Object.fromEntries(states), ogUrlOrder },
    newUrls: ogUrlOrder.filter((url) => !previews.ogUrlOrder.includes(url)),
  };
}

/** What a page answered, unless its link has left the text meanwhile. */
export function addPreview(previews: LinkPreviews, url: string, data: Og | undefined): LinkPreviews {
  return changeState(previews, url, { data, isScraping: false });
}

export function dismissPreview(previews: LinkPreviews, url: string): LinkPreviews {
  return changeState(previews, url, { isDismissed: true });
}

function changeState(previews: LinkPreviews, url: string, changes: Partial<OgState>): LinkPreviews {
  const { ogStateByUrl, ogUrlOrder } = previews;
  const state = ogStateByUrl[url];
  return state
    ? { ogStateByUrl: { ...ogStateByUrl, [url]: { ...state, ...changes } }, ogUrlOrder }
    : previews;
}
