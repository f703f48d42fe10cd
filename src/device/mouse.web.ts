import { useEffect, useEffectEvent } from 'react';

import { ignoreClicksOfDrags } from './drag-clicks';
import type * as Phone from './mouse';

export const useMouse: typeof Phone.useMouse = (view, onWheel) => {
  const report = useEffectEvent(onWheel);
  useEffect(() => {
    if (!view) return;
    const area = view as unknown as HTMLElement;
    const onTurn = (event: WheelEvent) => {
      event.preventDefault();
      const { left, top } = area.getBoundingClientRect();
      // A pinch on a touch pad arrives as small turns with the control key.
      const distance = event.ctrlKey ? event.deltaY * 5 : event.deltaY;
      report({ x: event.clientX - left, y: event.clientY - top, distance });
    };
    // Only gestures may move the area: otherwise, focusing hidden content by keyboard would scroll it.
    area.style.setProperty('overflow', 'clip');
    area.addEventListener('wheel', onTurn, { passive: false });
    const endDrags = ignoreClicksOfDrags(area);
    return () => {
      area.removeEventListener('wheel', onTurn);
      endDrags();
    };
  }, [view]);
};
