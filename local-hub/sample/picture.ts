// Pictures for the sample data: sea under a sky, as real PNG files.
import { crc32, deflateSync } from 'node:zlib';

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type, 'ascii'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}

/** `tide`: how high the water stands, from 0 to 1. */
export function seaPicture(width: number, height: number, tide: number) {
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
      const line = (1 - tide) * height + Math.sin(x / 23) * 7 + Math.sin(x / 61) * 9;
      const depth = y < line ? 0 : 0.35 + (0.65 * (y - line)) / height;
      const sky = 1 - y / height;
      pixels[at] = depth ? 30 * (1 - depth) : 250 - 60 * sky;
      pixels[at + 1] = depth ? 150 * (1 - depth) + 20 : 200 + 20 * sky;
      pixels[at + 2] = depth ? 190 * (1 - depth) + 50 : 190 + 60 * sky;
      at += 3;
    }
  }
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', header),
    chunk('IDAT', deflateSync(pixels)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
