import { parseText } from '#/components/rich-text/text-tokens';
import type { Og } from '#/rules/records/feed';

/** The preview of a link in a draft. */
export type OgState = {
  /** The link as typed. */
  key: string;
  /** Undefined if the page failed. */
  data?: Og;
  isScraping: boolean;
  /** Closed by the member. */
  isDismissed: boolean;
};

type LinkPreviews = {
  ogStateByUrl: Record<string, OgState>;
  /** The links in order of the text, repeats included. */
  ogUrlOrder: string[];
};

export function getOgsFromText(text: string): string[] {
  return parseText(text)
    .filter(({ type }) => type === 'link')
    .map(({ value }) => value);
}

/** The post's preview: that of the first link not dismissed, even without data. */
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

/** The previews after a change of the text, and its new links. */
export function updatePreviews(previews: LinkPreviews, text: string) {
  const ogUrlOrder = getOgsFromText(text);
  const states = ogUrlOrder.map((url): [string, OgState] => [
    url,
    previews.ogStateByUrl[url] ?? { key: url, isDismissed: false, isScraping: true },
  ]);
  return {
    previews: { ogStateByUrl: Object.fromEntries(states), ogUrlOrder },
    newUrls: ogUrlOrder.filter((url) => !previews.ogUrlOrder.includes(url)),
  };
}

/** Adds a page's data, unless its link was removed. */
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
