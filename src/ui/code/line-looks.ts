/** How each kind of line in a diff is marked. */
export const LINE_LOOKS = {
  add: { sign: '+', tone: 'success', ground: 'color-success-soft' },
  del: { sign: '−', tone: 'danger', ground: 'color-danger-soft' },
  context: { sign: ' ', tone: 'faint', ground: undefined },
} as const;
