/**
 * Any earlier, a field that has just rendered or lost its focus to a button can't be focused, and a row can't
 * scroll to where a new width has moved its pages.
 */
export function afterTwoFrames(action: () => void) {
  requestAnimationFrame(() => requestAnimationFrame(action));
}
