export const lineTotals = (files: readonly { added: number; removed: number }[]) => ({
  added: files.reduce((sum, { added }) => sum + added, 0),
  removed: files.reduce((sum, { removed }) => sum + removed, 0),
});
