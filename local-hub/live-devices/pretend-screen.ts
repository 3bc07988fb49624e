// The screen of a pretend device: a sea, on which a finger draws and a keyboard writes.
import { encode } from 'jpeg-js';

import type { PhoneMessage } from '@/agents/live-device/stream/protocol';

import { dotsOf } from './letters';
import { pngOf } from '../sample/picture';

export const WIDTH = 234;
export const HEIGHT = 506;

export type Input = Extract<PhoneMessage, { type: 'touch' | 'text' | 'button' }>;
type Colour = readonly [red: number, green: number, blue: number];

const INK: Colour = [20, 40, 60];
const PAPER: Colour = [255, 255, 255];
const FINGER: Colour = [240, 96, 60];
const MOST_MARKS = 400;

export class PretendScreen {
  /** All that it was told, the oldest first. */
  readonly inputs: Input[] = [];
  turn = 0;
  /** How far the waves have rolled. */
  #time = 0;
  #text = '';
  #marks: { x: number; y: number }[] = [];
  #volume = 5;
  #locked = false;
  #jpeg?: Uint8Array;

  constructor(readonly name: string) {}

  take(input: Input) {
    this.inputs.push(input);
    this.#jpeg = undefined;
    if (input.type === 'touch') this.#marks = [...this.#marks, input].slice(-MOST_MARKS);
    else if (input.type === 'text')
      this.#text = input.text === '\b' ? this.#text.slice(0, -1) : this.#text + input.text;
    else if (input.name === 'rotate') this.turn = (this.turn + 1) % 4;
    else if (input.name === 'lock') this.#locked = !this.#locked;
    else if (input.name === 'volume_up') this.#volume = Math.min(this.#volume + 1, 10);
    else if (input.name === 'volume_down') this.#volume = Math.max(this.#volume - 1, 0);
    else {
      this.#marks = [];
      if (input.name === 'home') this.#text = '';
    }
  }

  /** Changes by itself, as a film does. */
  roll() {
    this.#time += 1;
    this.#jpeg = undefined;
  }

  /** The picture. It has the very same bytes until something changes. */
  jpeg(): Uint8Array {
    return (this.#jpeg ??= encode({ width: WIDTH, height: HEIGHT, data: this.#paint() }, 70).data);
  }

  png(): Buffer {
    const pixels = this.#paint();
    return pngOf(WIDTH, HEIGHT, (x, y) => pixels.subarray((y * WIDTH + x) * 4));
  }

  #paint() {
    const pixels = new Uint8Array(WIDTH * HEIGHT * 4);
    const light = this.#locked ? 0.25 : 1;
    function put(x: number, y: number, colour: Colour) {
      if (x < 0 || x >= WIDTH || y < 0 || y >= HEIGHT) return;
      const at = (y * WIDTH + x) * 4;
      pixels[at] = colour[0] * light;
      pixels[at + 1] = colour[1] * light;
      pixels[at + 2] = colour[2] * light;
    }

    // The picture is always sent upright in shape. What is on it is turned, so that it stands right when the picture
    // has been turned back.
    const { turn } = this;
    const [wide, high] = turn % 2 === 0 ? [WIDTH, HEIGHT] : [HEIGHT, WIDTH];
    function dot(across: number, down: number, colour: Colour) {
      const x = turn % 2 === 0 ? across : down;
      const y = turn % 2 === 0 ? down : wide - 1 - across;
      if (turn < 2) put(x, y, colour);
      else put(WIDTH - 1 - x, HEIGHT - 1 - y, colour);
    }
    function fill(left: number, top: number, width: number, height: number, colour: Colour) {
      for (let y = top; y < top + height; y += 1) for (let x = left; x < left + width; x += 1) dot(x, y, colour);
    }
    const write = (text: string, left: number, top: number) =>
      dotsOf(text).forEach(([x, y]) => fill(left + 3 * x, top + 3 * y, 3, 3, INK));

    const surface = Array.from(
      { length: wide },
      (_, x) => 0.62 * high + 8 * Math.sin(x / 23 + this.#time / 7) + 6 * Math.sin(x / 61 - this.#time / 11),
    );
    for (let y = 0; y < high; y += 1) {
      const down = y / high;
      const sky: Colour = [190 + 90 * down, 220, 250 - 80 * down];
      const sea: Colour = [10, 190 - 130 * down, 230 - 110 * down];
      for (let x = 0; x < wide; x += 1) dot(x, y, y < surface[x]! ? sky : sea);
    }
    const letters = Math.floor((wide - 48) / 12);
    write(this.name.slice(0, letters), 24, 36);
    fill(16, 64, wide - 32, 36, PAPER);
    write((this.#text.split('\n').at(-1) ?? '').slice(-letters) || 'Touch or type', 24, 74);
    fill(16, 108, this.#volume * 8, 4, INK);

    // A touch names a point of the picture as it is sent, and is drawn there.
    for (const mark of this.#marks) {
      for (let y = -6; y <= 6; y += 1) {
        for (let x = -6; x <= 6; x += 1) {
          if (Math.hypot(x, y) <= 6) put(Math.round(mark.x * WIDTH) + x, Math.round(mark.y * HEIGHT) + y, FINGER);
        }
      }
    }
    return pixels;
  }
}
