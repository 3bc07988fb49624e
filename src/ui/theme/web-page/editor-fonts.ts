// The fonts that the theme editor of the platform's web page offers.

export const BODY_FONTS = [
  'Geist',
  'Instrument Sans',
  'Inter',
  'SF Pro Text',
  'Segoe UI',
  'IBM Plex Sans',
  'Source Sans 3',
  'Atkinson Hyperlegible',
  'Georgia',
];

export const MONO_FONTS = [
  'Geist Mono',
  'JetBrains Mono',
  'SF Mono',
  'Fira Code',
  'Cascadia Code',
  'IBM Plex Mono',
  'Source Code Pro',
  'Menlo',
  'Consolas',
];
