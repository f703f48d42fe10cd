/** Any earlier, a field that has just rendered or lost its focus to a button can't be focused. */
export function afterTwoFrames(action: () => void) {
  requestAnimationFrame(() => requestAnimationFrame(action));
}
