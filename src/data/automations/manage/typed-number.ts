/** The number that a person typed; undefined unless it is above 0. */
export function typedNumber(text: string): number | undefined {
  const number = Number(text);
  return Number.isFinite(number) && number > 0 ? number : undefined;
}
