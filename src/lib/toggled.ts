/** The list without the value when it has it, else with the value at its end. */
export const toggled = <Value>(list: readonly Value[], value: Value) =>
  list.includes(value) ? list.filter((other) => other !== value) : [...list, value];

/** The list with the value or without it. */
export const switched = <Value>(list: readonly Value[], value: Value, on: boolean) =>
  list.includes(value) === on ? [...list] : toggled(list, value);
