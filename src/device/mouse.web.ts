import { useEffect, useEffectEvent } from 'react';

import { ignoreClicksOfDrags } from './drag-clicks';
import type * as Phone from './mouse';

export const useMouse: typeof Phone.useMouse = (view, onWheel) => {
  const report = useEffectEvent(onWheel);
  useEffect(() => {
    if (!view) return;
    const area = view as unknown as HTMLElement;
    const onTurn = (event: WheelEvent) => {
      // Else the page scrolls, or is zoomed itself.
      event.preventDefault();
      const { left, top } = area.getBoundingClientRect();
      // Two fingers on a touch pad arrive as small turns with the control key.
      const distance = event.ctrlKey ? event.deltaY * 5 : event.deltaY;
      report({ x: event.clientX - left, y: event.clientY - top, distance });
    };
    // The keyboard's focus would scroll the area to what lies out of sight; it moves only by itself.
    area.style.setProperty('overflow', 'clip');
    area.addEventListener('wheel', onTurn, { passive: false });
    const endDrags = ignoreClicksOfDrags(area);
    return () => {
      area.removeEventListener('wheel', onTurn);
      endDrags();
    };
  }, [view]);
};
