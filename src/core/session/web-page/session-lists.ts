/**
 * The index counts without the id: moving a to 1 in a, b, c gives b, a, c.
 */
export function movePin(ids: string[], id: string, index: number): string[] {
  if (!ids.includes(id)) return ids;
  const others = ids.filter((other) => other !== id);
  const place = Math.max(index, 0);
  return [...others.slice(0, place), id, ...others.slice(place)];
}
