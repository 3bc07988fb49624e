// Sizes of files and memory in words. Screens write them differently: the test shows all ways side by side.
const UNITS = ['B', 'KB', 'MB', 'GB', 'TB', 'PB'] as const;
const STEP = 1024;

/** The size in the largest unit in which it is at least 1. `largest` is the last unit to use. */
function inUnit(bytes: number, largest: (typeof UNITS)[number]) {
  let amount = bytes;
  let at = 0;
  while (amount >= STEP && at < UNITS.indexOf(largest)) {
    amount /= STEP;
    at += 1;
  }
  return { amount, unit: UNITS[at]! };
}

/** Files of messages and repositories: "512 bytes", "1.5 KB". */
export function formatSize(bytes: number): string {
  const { amount, unit } = inUnit(bytes, 'GB');
  if (unit === 'B') return bytes === 1 ? '1 byte' : `${bytes} bytes`;
  return `${amount.toFixed(1)} ${unit}`;
}

/** Files of mails: "512 B", "2 KB", "1.5 MB". */
export function fileSize(bytes: number): string {
  const { amount, unit } = inUnit(bytes, 'MB');
  return `${unit === 'MB' ? amount.toFixed(1) : Math.round(amount)} ${unit}`;
}

/** Files of the vault: "512 B", "1.5 KB", "5.00 MB". */
export function vaultSize(bytes: number): string {
  const { amount, unit } = inUnit(bytes, 'MB');
  return `${amount.toFixed(UNITS.indexOf(unit))} ${unit}`;
}

/** Pages that an agent publishes: "under 1 KB", "2 KB". */
export const formatPageSize = (bytes: number) => (bytes < STEP ? 'under 1 KB' : `${Math.round(bytes / STEP)} KB`);

/** The storage of a company: "512 B", "5.0 GB", "10 GB". */
export function formatBytes(bytes: number): string {
  const { amount, unit } = inUnit(bytes, 'TB');
  return `${unit !== 'B' && amount < 10 ? amount.toFixed(1) : Math.round(amount)} ${unit}`;
}

/** The memory and disks of a device: "512 B", "5 GB", "5.5 GB", "10 GB". */
export function bytes(size: number): string {
  const { amount, unit } = inUnit(Math.max(size, 0), 'PB');
  return `${unit !== 'B' && amount < 10 ? Math.round(amount * 10) / 10 : Math.round(amount)} ${unit}`;
}
