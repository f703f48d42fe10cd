/**
 * Browsers take a drag that ends on the link or button where it began for a click; phones don't. Returns the function
 * that ends it.
 */
export function ignoreClicksOfDrags(area: HTMLElement): () => void {
  let start = { x: 0, y: 0 };
  const remember = ({ clientX, clientY }: PointerEvent) => {
    start = { x: clientX, y: clientY };
  };
  const ignore = (event: MouseEvent) => {
    // Keyboards click too, without a place.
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
