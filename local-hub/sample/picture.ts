// Pictures for the sample data: sea under a sky, as real PNG files.
import { crc32, deflateSync } from 'node:zlib';

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type, 'ascii'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}

/** `colourAt` gives red, green and blue. */
export function pngOf(width: number, height: number, colourAt: (x: number, y: number) => ArrayLike<number>) {
  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  // Eight bits for each of red, green and blue.
  header.set([8, 2], 8);
  const pixels = Buffer.alloc(height * (1 + width * 3));
  let at = 0;
  for (let y = 0; y < height; y += 1) {
    at += 1;
    for (let x = 0; x < width; x += 1) {
      const colour = colourAt(x, y);
      for (let part = 0; part < 3; part += 1) pixels[at++] = colour[part] ?? 0;
    }
  }
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

/** `tide`: how high the water stands, from 0 to 1. */
export const seaPicture = (width: number, height: number, tide: number) =>
  pngOf(width, height, (x, y) => {
    const line = (1 - tide) * height + Math.sin(x / 23) * 7 + Math.sin(x / 61) * 9;
    const sky = 1 - y / height;
    if (y < line) return [250 - 60 * sky, 200 + 20 * sky, 190 + 60 * sky];
    const light = 0.65 - (0.65 * (y - line)) / height;
    return [30 * light, 150 * light + 20, 190 * light + 50];
  });
