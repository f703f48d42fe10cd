/**
 * Runs the action two frames later: only then can a field that has just rendered, or lost its focus to a
 * button, be focused. Returns a cancel function.
 */
export function afterTwoFrames(action: () => void): () => void {
  let frame = requestAnimationFrame(() => {
    frame = requestAnimationFrame(action);
  });
  return () => cancelAnimationFrame(frame);
}
