/**
 * Runs the action in the second display frame from now: a field that was just drawn, or that lost its focus
 * to a button, takes the focus only then. Returns the way to call it off.
 */
export function afterTwoFrames(action: () => void): () => void {
  let frame = requestAnimationFrame(() => {
    frame = requestAnimationFrame(action);
  });
  return () => cancelAnimationFrame(frame);
}
