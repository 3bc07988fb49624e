// What stands for a person or an agent without a picture: two letters, and a colour out of six.

/** Counted in whole characters, so that an emoji is one. */
export function initials(name: string) {
  const [first, second] = name.split(/[\s@._-]+/).filter(Boolean);
  if (!first) return '?';
  const letters = second ? [[...first][0], [...second][0]] : [...first].slice(0, 2);
  return letters.join('').toUpperCase();
}

/** A number from 0 to 5. Every client must find the same one, so this counts 16-bit units in 32-bit arithmetic. */
export function hueIndex(seed: string) {
  let hash = 0;
  for (let at = 0; at < seed.length; at++) hash = (Math.imul(hash, 31) + seed.charCodeAt(at)) >>> 0;
  return hash % 6;
}
