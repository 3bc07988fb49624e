/** Every key of this area begins with it. */
export const VITALS = 'vitals';

export const vitalsKeys = {
  all: [VITALS],
  overview: [VITALS, 'overview'],
  device: (id: string) => [VITALS, 'device', id],
  history: (id: string, range: string) => [VITALS, 'history', id, range],
  thread: (id: string) => [VITALS, 'thread', id],
} as const;
