// The letters that stand for a name. Marks differ: the test shows all ways side by side.

/** An agent's face: "A" for Ada, and of an e-mail what stands before its at sign. Empty without a letter. */
export function initials(text: string): string {
  const [name = ''] = text.split('@');
  const words = name.split(/[\s._-]+/).filter(Boolean);
  return words
    .slice(0, 2)
    .map(([first = '']) => first.toUpperCase())
    .join('');
}

/** A person's avatar: "AD" for Ada, "?" for nobody. Counted in whole characters, so that an emoji is one. */
export function avatarInitials(name: string): string {
  const [first, second] = name.split(/[\s@._-]+/).filter(Boolean);
  if (!first) return '?';
  const letters = second ? [[...first][0], [...second][0]] : [...first].slice(0, 2);
  return letters.join('').toUpperCase();
}

/** A login of an agent's program, which may go by its folder: "CW" for "~/.claude-work". */
export function initialsOf(name: string): string {
  const words = name.replace(/^~\/\.?/, '').split(/[^\p{L}\p{N}]+/u);
  const [first = '', second] = words.filter(Boolean);
  return (second ? first.charAt(0) + second.charAt(0) : first.slice(0, 2)).toUpperCase();
}
