// How much of a company's limit is used.
import { grouped } from '@/lib/counted';
import { formatBytes } from '@/lib/size-words';

export const WARN_FROM = 80;
export const FULL_AT = 100;

/** Neither rounded nor capped. Undefined without a limit. */
export function limitPercent(used: number, limit: number | undefined): number | undefined {
  if (limit === undefined) return undefined;
  if (limit <= 0) return used > 0 ? 100 : 0;
  return (used / limit) * 100;
}

export function limitTone(percent = 0) {
  if (percent >= FULL_AT) return 'full';
  return percent >= WARN_FROM ? 'warn' : 'ok';
}

export const limitAmount = (key: string, amount: number) =>
  key === 'storage_bytes' ? formatBytes(amount) : grouped(amount);

/** "5.0 GB of 10 GB". */
export const usedOf = (key: string, used: number, limit: number | undefined) =>
  limit === undefined ? limitAmount(key, used) : `${limitAmount(key, used)} of ${limitAmount(key, limit)}`;
