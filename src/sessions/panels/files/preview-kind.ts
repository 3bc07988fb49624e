const EXTENSIONS = {
  image: ['png', 'jpg', 'jpeg', 'gif', 'webp', 'avif', 'bmp', 'ico'],
  pdf: ['pdf'],
  audio: ['mp3', 'wav', 'ogg', 'oga', 'm4a', 'flac', 'aac', 'opus'],
  video: ['mp4', 'm4v', 'webm', 'mov', 'ogv'],
  markdown: ['md', 'markdown', 'mdx'],
  table: ['csv', 'tsv'],
};

export type PreviewKind = keyof typeof EXTENSIONS;

/** What a file is, by its name. ".png" is a name and has no extension. */
export function previewKind(name: string): PreviewKind | undefined {
  const dot = name.lastIndexOf('.');
  if (dot < 1) return undefined;
  const extension = name.slice(dot + 1).toLowerCase();
  return (Object.keys(EXTENSIONS) as PreviewKind[]).find((kind) => EXTENSIONS[kind].includes(extension));
}
