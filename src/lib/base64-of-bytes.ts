/** A multiple of three, so that Base64 needs no padding in the middle of the text. */
const SLICE = 12_288;

export function base64OfBytes(bytes: Uint8Array): string {
  const slices: string[] = [];
  for (let start = 0; start < bytes.length; start += SLICE) {
    slices.push(btoa(Reflect.apply(String.fromCharCode, undefined, bytes.subarray(start, start + SLICE))));
  }
  return slices.join('');
}
