/** The hue for a seed, in degrees: always the same for the same seed. */
export function avatarHue(seed: string): number {
  let hue = 0;
  for (const letter of seed) hue = (hue * 31 + letter.codePointAt(0)!) % 360;
  return hue;
}
