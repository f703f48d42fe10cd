import { parseText } from '#/components/rich-text/text-tokens';
import type { Og } from '#/rules/records/feed';

export type OgState = {
  key: string;
  /** Undefined until it has loaded, or if the page failed. */
  data?: Og;
  isScraping: boolean;
  isDismissed: boolean;
};

type LinkPreviews = {
  ogStateByUrl: Record<string, OgState>;
  ogUrlOrder: string[];
};

export function getOgsFromText(text: string): string[] {
  return parseText(text)
    .filter(({ type }) => type === 'link')
    .map(({ value }) => value);
}

/** The first link that isn't dismissed, even if its page failed. */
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
