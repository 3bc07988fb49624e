// How much of a company's limit is used.
import { grouped } from '@/lib/grouped';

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

const UNITS = ['KB', 'MB', 'GB', 'TB'];

/** "512 B", "1.5 KB", "10 GB". */
export function formatBytes(bytes: number): string {
  if (bytes < 1024) return `${bytes} B`;
  const unit = UNITS.findLastIndex((_, at) => bytes >= 1024 ** (at + 1));
  const size = bytes / 1024 ** (unit + 1);
  return `${size < 10 ? size.toFixed(1) : Math.round(size)} ${UNITS[unit]}`;
}

export const limitAmount = (key: string, amount: number) =>
  key === 'storage_bytes' ? formatBytes(amount) : grouped(amount);

/** "5.0 GB of 10 GB". */
export const usedOf = (key: string, used: number, limit: number | undefined) =>
  limit === undefined ? limitAmount(key, used) : `${limitAmount(key, used)} of ${limitAmount(key, limit)}`;
