import { replaceEqualDeep } from '@tanstack/react-query';

type Listed = { id: string }[];

/**
 * The `structuralSharing` of a list of records. The cache's own compares by place: one record that comes or goes makes
 * all those after it new objects, and their rows are drawn again.
 */
export function shareById(oldList: unknown, newList: unknown): unknown {
  if (!oldList) return newList;
  const old = oldList as Listed;
  const before = new Map(old.map((record) => [record.id, record]));
  const shared = (newList as Listed).map((record) => replaceEqualDeep(before.get(record.id), record));
  return shared.length === old.length && shared.every((record, place) => record === old[place]) ? old : shared;
}
