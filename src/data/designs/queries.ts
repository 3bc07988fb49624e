export const designKeys = {
  all: ['designs'],
  project: (project: string) => ['designs', 'project', project],
  design: (id: string) => ['designs', 'design', id],
  versions: (frame: string) => ['designs', 'frame-versions', frame],
  html: (frame: string, version: number) => ['designs', 'frame-html', frame, version],
  designer: (project: string) => ['designs', 'designer', project],
} as const;
