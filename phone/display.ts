// The phone's screen: its size, its bars and its font setting. React Native and Android count in points and in pixels.
export interface Display {
  /** In points, with the bars. */
  width: number;
  height: number;
  /** Pixels to a point. */
  density: number;
  statusBar: number;
  systemBar: number;
  /** What the keyboard covers while it is up, the system's bar included. */
  keyboard: number;
  /** The size of texts in the phone's settings. */
  fontScale: number;
  colorScheme: 'light' | 'dark';
}

export const DISPLAY: Display = {
  width: 360,
  height: 800,
  density: 3,
  statusBar: 28,
  systemBar: 48,
  keyboard: 310,
  fontScale: 1,
  colorScheme: 'light',
};

export const insetsOf = ({ statusBar, systemBar }: Display) => ({
  top: statusBar,
  right: 0,
  bottom: systemBar,
  left: 0,
});

// Since Android 14 large texts grow less than small ones. These are its curves: sizes in a text's own unit, and in
// points at each font setting.
const SIZES = [0, 8, 10, 12, 14, 18, 20, 24, 30, 100];
const CURVES: [scale: number, points: number[]][] = [
  [1, SIZES],
  [1.15, [0, 9.2, 11.5, 13.8, 16.4, 19.8, 21.8, 25.2, 30, 100]],
  [1.3, [0, 10.4, 13, 15.6, 18.8, 21.6, 23.6, 26.4, 30, 100]],
  [1.5, [0, 12, 15, 18, 22, 24, 26, 28, 30, 100]],
  [1.8, [0, 14.4, 18, 21.6, 24.4, 27.6, 30.8, 32.8, 34.8, 100]],
  [2, [0, 16, 20, 24, 26, 30, 34, 36, 38, 100]],
];

/** The value at a place between known ones, which lie in order. */
function between(at: number, places: number[], values: number[]) {
  const next = Math.min(
    Math.max(
      places.findIndex((place) => place >= at),
      1,
    ),
    places.length - 1,
  );
  const [from, to] = [places[next - 1]!, places[next]!];
  const [low, high] = [values[next - 1]!, values[next]!];
  return low + ((high - low) * (at - from)) / (to - from);
}

/** What the font setting makes of a size, in points. */
export function scaledSize(size: number, fontScale: number): number {
  if (fontScale <= 1 || size <= 0 || size >= 100) return size * Math.min(fontScale, 1);
  const scales = CURVES.map(([scale]) => scale);
  const atEach = CURVES.map(([, points]) => between(size, SIZES, points));
  return between(Math.min(fontScale, 2), scales, atEach);
}
