export const usageKeys = {
  all: ['usage'],
  report: (query: object) => ['usage', 'report', query],
  limits: ['usage', 'limits'],
  limitWait: (thread: string) => ['usage', 'limit-wait', thread],
  /** They belong to the person: what makes ["me"] stale makes them stale too. */
  preferences: ['me', 'preferences'],
} as const;
