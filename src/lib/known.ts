/** Looks up a word of the hub, which may use some that it has learnt since this app was built. */
export const known = <Table extends object, Other>(
  table: Table,
  word: string,
  other: Other,
): Table[keyof Table] | Other => table[word as keyof Table] ?? other;
