/**
 * For a command to a view, such as scrolling, that follows a drawing. Android carries a command out before the drawings
 * of the same frame, so it would meet the view as it was.
 */
export const afterTwoFrames = (step: () => void) => requestAnimationFrame(() => requestAnimationFrame(step));
