import { useEffect, useEffectEvent } from 'react';

import { trackMixpanelEvent, type EventProperties } from '#/device/analytics';

export function useTrackMixpanelPageViewedEvent(properties: EventProperties & { page: string }) {
  const track = useEffectEvent(() => trackMixpanelEvent('Page Viewed', properties));
  useEffect(() => track(), []);
}
