export const HOUR = 60;
export const DAY = 24 * HOUR;

/** The ISO time this many minutes before the moment of the sample data. */
export const ago = ({ now }: { now: Date }, minutes: number) =>
  new Date(now.getTime() - minutes * 60_000).toISOString();

/** The day this many days after it, as "YYYY-MM-DD". */
export const dayIn = ({ now }: { now: Date }, days: number) =>
  new Date(now.getTime() + days * DAY * 60_000).toISOString().slice(0, 10);
