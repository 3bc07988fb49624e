let format: Intl.NumberFormat | undefined;

/** "1,200". The format is made when it is first used, as that takes a phone milliseconds. */
export const grouped = (amount: number) => (format ??= new Intl.NumberFormat('en-US')).format(amount);

/** "1 turn", "1,200 turns", "3 people". */
export const count = (amount: number, one: string, many = `${one}s`) =>
  `${grouped(amount)} ${amount === 1 ? one : many}`;
