// Where a device's picture lies on the phone, and which of its points is under a finger.
import type { DeviceShape, FrameFormat } from './stream/protocol';
import { quarterTurns } from './stream/protocol';

export interface Size {
  width: number;
  height: number;
}

export interface Box extends Size {
  left: number;
  top: number;
}

/** A point on the picture, in fractions of its size as it was sent. */
export interface Point {
  x: number;
  y: number;
}

type Turned = Pick<FrameFormat, 'width' | 'height' | 'turn'>;

export const uprightSize = ({ width, height, turn }: Turned): Size =>
  turn % 2 === 0 ? { width, height } : { width: height, height: width };

/** The largest upright box that fits, in the middle. */
export function uprightBox(area: Size, format: Turned): Box {
  const upright = uprightSize(format);
  if (Math.min(upright.width, upright.height, area.width, area.height) <= 0) {
    return { left: 0, top: 0, width: 0, height: 0 };
  }
  const scale = Math.min(area.width / upright.width, area.height / upright.height);
  const width = upright.width * scale;
  const height = upright.height * scale;
  return { left: (area.width - width) / 2, top: (area.height - height) / 2, width, height };
}

/** The point of the picture under the finger; undefined when the finger is beside the picture. */
export function pressPoint(x: number, y: number, area: Size, format: Turned): Point | undefined {
  const { left, top, width, height } = uprightBox(area, format);
  if (width === 0) return undefined;
  const across = (x - left) / width;
  const down = (y - top) / height;
  return Math.min(across, down) < 0 || Math.max(across, down) > 1 ? undefined : unturn(across, down, format.turn);
}

export function unturn(across: number, down: number, turn: number): Point {
  switch (quarterTurns(turn)) {
    case 1:
      return { x: down, y: 1 - across };
    case 2:
      return { x: 1 - across, y: 1 - down };
    case 3:
      return { x: 1 - down, y: across };
    default:
      return { x: across, y: down };
  }
}

const shorterSide = ({ width, height }: Size) => Math.min(width, height);

/** The device's own corners, at the size at which it is drawn. */
export function screenRadius(shape: DeviceShape | undefined, box: Size): number | undefined {
  if (!shape || Math.min(shape.radius, shorterSide(shape), shorterSide(box)) <= 0) return undefined;
  return (shape.radius * shorterSide(box)) / shorterSide(shape);
}
