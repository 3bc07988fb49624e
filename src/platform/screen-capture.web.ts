/** A page has no say in what is captured of it, and a browser keeps no picture of it for later. */
export function usePreventScreenCapture() {}
