/**
 * Runs the action two frames later: only then can a field that has just rendered, or lost its focus to a
 * button, be focused.
 */
export function afterTwoFrames(action: () => void) {
  requestAnimationFrame(() => requestAnimationFrame(action));
}
