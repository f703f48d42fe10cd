/** Browsers count a drag that ends on the link or button where it began as a click; phones don't. */
export function ignoreClicksOfDrags(area: HTMLElement): () => void {
  let start = { x: 0, y: 0 };
  const remember = ({ clientX, clientY }: PointerEvent) => {
    start = { x: clientX, y: clientY };
  };
  const ignore = (event: MouseEvent) => {
    // Keyboard clicks have no position.
    const isDrag = event.detail > 0 && Math.hypot(event.clientX - start.x, event.clientY - start.y) > 8;
    if (!isDrag) return;
    event.preventDefault();
    event.stopPropagation();
  };
  area.addEventListener('pointerdown', remember, true);
  area.addEventListener('click', ignore, true);
  return () => {
    area.removeEventListener('pointerdown', remember, true);
    area.removeEventListener('click', ignore, true);
  };
}
