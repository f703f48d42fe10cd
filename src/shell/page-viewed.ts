import { useEffect, useEffectEvent } from 'react';

import { trackMixpanelEvent, type EventProperties } from '#/device/analytics';

/** Tells the product analytics once that the member has opened this screen. */
export function useTrackMixpanelPageViewedEvent(properties: EventProperties & { page: string }) {
  const track = useEffectEvent(() => trackMixpanelEvent('Page Viewed', properties));
  useEffect(() => track(), []);
}
