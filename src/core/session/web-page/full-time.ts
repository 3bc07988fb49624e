let fullTime: Intl.DateTimeFormat | undefined;

/** Date and time in full; empty for an event without a time. */
export function formatFullTime(at: string): string {
  const time = Date.parse(at);
  if (Number.isNaN(time)) return '';
  fullTime ??= new Intl.DateTimeFormat(undefined, { dateStyle: 'full', timeStyle: 'medium' });
  return fullTime.format(time);
}
