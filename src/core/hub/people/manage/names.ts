/** The same hue for the same seed, in degrees. */
export function avatarHue(seed: string): number {
  let hue = 0;
  for (const letter of seed) hue = (hue * 31 + letter.codePointAt(0)!) % 360;
  return hue;
}
