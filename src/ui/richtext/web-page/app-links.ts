/** The event by which the web client asks its own pages to navigate. */
export const NAVIGATE_EVENT = 'orvane:navigate';

export const isRoutePath = (value: unknown): boolean =>
  typeof value === 'string' && value.startsWith('/') && !value.startsWith('//');
