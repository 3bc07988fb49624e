import { replaceEqualDeep } from '@tanstack/react-query';

type Listed = { id: string }[];

/**
 * The `structuralSharing` for a list of records. The cache's own compares records by their place. When one comes or
 * goes, all those after it become new objects, and their rows re-render.
 */
export function shareById(oldList: unknown, newList: unknown): unknown {
  if (!oldList) return newList;
  const old = oldList as Listed;
  const before = new Map(old.map((record) => [record.id, record]));
  const shared = (newList as Listed).map((record) => replaceEqualDeep(before.get(record.id), record));
  return shared.length === old.length && shared.every((record, place) => record === old[place]) ? old : shared;
}
