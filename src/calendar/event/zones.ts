import { ownZone } from '@/data/calendar/days';

/** The zones to choose from on a phone that lists none. */
export const COMMON_ZONES = [
  'UTC',
  'Europe/London',
  'Europe/Lisbon',
  'Europe/Berlin',
  'Europe/Paris',
  'Europe/Amsterdam',
  'Europe/Madrid',
  'Europe/Rome',
  'Europe/Warsaw',
  'Europe/Athens',
  'Europe/Istanbul',
  'Europe/Kyiv',
  'Europe/Moscow',
  'Africa/Cairo',
  'Africa/Lagos',
  'Africa/Johannesburg',
  'Asia/Dubai',
  'Asia/Karachi',
  'Asia/Kolkata',
  'Asia/Dhaka',
  'Asia/Bangkok',
  'Asia/Singapore',
  'Asia/Shanghai',
  'Asia/Hong_Kong',
  'Asia/Tokyo',
  'Asia/Seoul',
  'Australia/Perth',
  'Australia/Sydney',
  'Pacific/Auckland',
  'America/Sao_Paulo',
  'America/Argentina/Buenos_Aires',
  'America/Mexico_City',
  'America/New_York',
  'America/Toronto',
  'America/Chicago',
  'America/Denver',
  'America/Phoenix',
  'America/Los_Angeles',
  'America/Anchorage',
  'Pacific/Honolulu',
];

/** The zones that the platform lists: all of them in a browser, none on a phone. */
export const zones = (): string[] => (Intl as Partial<typeof Intl>).supportedValuesOf?.('timeZone') ?? [];

/** The zones to offer: the chosen one, then the phone's own. */
export const zoneChoices = (zone: string, listed: string[]) => [
  ...new Set([zone, ownZone(), ...(listed.length > 1 ? listed : COMMON_ZONES)]),
];
