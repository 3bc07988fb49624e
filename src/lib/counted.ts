let format: Intl.NumberFormat | undefined;

/** "1,200". The format is made when it is first used, as that takes a phone milliseconds. */
export const grouped = (amount: number) => (format ??= new Intl.NumberFormat('en-US')).format(amount);

/** "1 file", "3 files", "3 people", "1200 files". */
export const counted = (count: number, one: string, many = `${one}s`) => `${count} ${count === 1 ? one : many}`;

/** The same for what may run into thousands: "1,200 turns". */
export const count = (amount: number, one: string, many = `${one}s`) =>
  `${grouped(amount)} ${amount === 1 ? one : many}`;
