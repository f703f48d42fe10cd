import useSWR from 'swr';

import type { MediaItem } from '#/components/media';
import { fillPath } from '#/rules/paths';
import { compareTexts } from '#/rules/text-order';
import { useRequestCache, type ListAnswer } from '#/shell/request-cache';
import { useUserChange } from '#/shell/user-change';

/** An article about a location. */
export type Guide = {
  id: string;
  organizationRef: string;
  title: string;
  /** Markdown; its pictures that are in `media` are drawn from there. */
  description?: string | null;
  locale?: string | null;
  media?: MediaItem[];
};

type Guides = ListAnswer<'guides', Guide>;

/** The guides of a location that the member may see, by title. None while they load, or when that fails. */
export function useGuides(organizationId: string): Guide[] {
  const { data, mutate } = useSWR<Guides>(getGuidesPath(organizationId));
  useUserChange(() => void mutate());
  return [...(data?.guides ?? [])].sort((a, b) => compareTexts(a.title.toLowerCase(), b.title.toLowerCase()));
}

/** One guide; until its own answer is there, as the location's cached list has it. */
export function useGuide({ guideId, organizationId }: { guideId: string; organizationId: string }) {
  const { cache } = useRequestCache();
  const { data, error, isLoading, mutate } = useSWR<{ guide?: Guide }>(
    fillPath('/guides/v1.0/:guideId', { guideId }),
  );
  useUserChange(() => void mutate());
  const list = cache.get(getGuidesPath(organizationId))?.data as Guides | undefined;
  const guide = data ? data.guide : list?.guides?.find(({ id }) => id === guideId);
  // With the failure forgotten, it loads as it did at first.
  return { guide, error, isLoading, retry: () => void mutate(undefined) };
}

function getGuidesPath(organizationId: string): string {
  return fillPath('/guides/v1.0', {}, { organizationRef: organizationId });
}
