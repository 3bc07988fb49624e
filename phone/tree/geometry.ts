// Where views lie in the window, with what scrolling and transforms do to them.
import type { Frame, View } from './view';
import { isScrollView } from './view';

/** x' = a·x + c·y + e, y' = b·x + d·y + f */
export type Matrix = [a: number, b: number, c: number, d: number, e: number, f: number];

const IDENTITY: Matrix = [1, 0, 0, 1, 0, 0];

export const multiply = (m: Matrix, n: Matrix): Matrix => [
  m[0] * n[0] + m[2] * n[1],
  m[1] * n[0] + m[3] * n[1],
  m[0] * n[2] + m[2] * n[3],
  m[1] * n[2] + m[3] * n[3],
  m[0] * n[4] + m[2] * n[5] + m[4],
  m[1] * n[4] + m[3] * n[5] + m[5],
];

export const apply = (m: Matrix, x: number, y: number) => ({
  x: m[0] * x + m[2] * y + m[4],
  y: m[1] * x + m[3] * y + m[5],
});

export function inverse(m: Matrix): Matrix | null {
  const size = m[0] * m[3] - m[1] * m[2];
  if (Math.abs(size) < 1e-9) return null;
  const [a, b, c, d] = [m[3] / size, -m[1] / size, -m[2] / size, m[0] / size];
  return [a, b, c, d, -(a * m[4] + c * m[5]), -(b * m[4] + d * m[5])];
}

const move = (x: number, y: number): Matrix => [1, 0, 0, 1, x, y];

const angle = (value: unknown) =>
  typeof value === 'string' && value.endsWith('deg')
    ? (parseFloat(value) * Math.PI) / 180
    : Number.parseFloat(String(value));

const part = (value: unknown, whole: number) =>
  typeof value === 'string' && value.endsWith('%') ? (parseFloat(value) * whole) / 100 : Number(value);

function step(name: string, value: any, { width, height }: Frame): Matrix {
  const [sin, cos] = [Math.sin(angle(value)), Math.cos(angle(value))];
  switch (name) {
    case 'translateX':
      return move(part(value, width), 0);
    case 'translateY':
      return move(0, part(value, height));
    case 'translate':
      return move(part(value[0], width), part(value[1] ?? 0, height));
    case 'scale':
      return [Number(value), 0, 0, Number(value), 0, 0];
    case 'scaleX':
      return [Number(value), 0, 0, 1, 0, 0];
    case 'scaleY':
      return [1, 0, 0, Number(value), 0, 0];
    case 'rotate':
    case 'rotateZ':
      return [cos, sin, -sin, cos, 0, 0];
    case 'matrix':
      return value.length === 16 ? [value[0], value[1], value[4], value[5], value[12], value[13]] : IDENTITY;
    default:
      return IDENTITY;
  }
}

/** On the glass, or as the shadow tree knows it. */
type Place = 'props' | 'known';

/** A view's own transform, around its middle or where the app wants it. */
export function transformOf(view: View, place: Place = 'props'): Matrix {
  const { frame, [place]: props } = view;
  const steps = props.transform;
  if (!Array.isArray(steps) || steps.length === 0) return IDENTITY;
  const origin = Array.isArray(props.transformOrigin) ? props.transformOrigin : ['50%', '50%'];
  const [x, y] = [part(origin[0], frame.width), part(origin[1], frame.height)];
  const list = typeof steps[0] === 'number' ? [{ matrix: steps }] : (steps as object[]);
  const inner = list
    .flatMap((one) => Object.entries(one))
    .reduce((all, [name, value]) => multiply(all, step(name, value, frame)), IDENTITY);
  return multiply(multiply(move(x, y), inner), move(-x, -y));
}

/** From a view's own points to those of its parent's content. */
const toParent = (view: View, place?: Place) => multiply(move(view.frame.x, view.frame.y), transformOf(view, place));

/** From a view's own points to those of its window. A modal is a window of its own, wherever React keeps it. */
export function toWindow(view: View, place?: Place): Matrix {
  let matrix = toParent(view, place);
  for (let up = view.parent; up && !up.is('RCTModalHostView'); up = up.parent) {
    if (isScrollView(up)) matrix = multiply(move(-up.offset.x, -up.offset.y), matrix);
    matrix = multiply(toParent(up, place), matrix);
  }
  return matrix;
}

/** Where a view was laid out in one around it, whatever is scrolled or transformed. */
export function placeIn(view: View, outer: View): { x: number; y: number } | null {
  let [x, y] = [0, 0];
  for (let up: View | null = view; up; up = up.parent) {
    if (up === outer) return { x, y };
    x += up.frame.x;
    y += up.frame.y;
  }
  return null;
}

/** The box around a view in the window. */
export function boxOf(view: View, place?: Place): Frame {
  const matrix = toWindow(view, place);
  const { width, height } = view.frame;
  const corners = [
    apply(matrix, 0, 0),
    apply(matrix, width, 0),
    apply(matrix, 0, height),
    apply(matrix, width, height),
  ];
  const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)];
  const [left, top] = [Math.min(...xs), Math.min(...ys)];
  return { x: left, y: top, width: Math.max(...xs) - left, height: Math.max(...ys) - top };
}

export const isInFrame = (
  x: number,
  y: number,
  { width, height }: Frame,
  slop = { top: 0, right: 0, bottom: 0, left: 0 },
) => x >= -slop.left && y >= -slop.top && x < width + slop.right && y < height + slop.bottom;
