/** Posts a local file as a raw body. It gives every answer, also a refusal, and fails only when no answer came. */
export type PostFile = (uri: string, post: FilePost) => Promise<{ status: number; body: string }>;

export interface FilePost {
  url: string;
  headers: Record<string, string>;
  /** In bytes. `total` is 0 or less while it is unknown. */
  onProgress: (sent: number, total: number) => void;
  signal: AbortSignal;
}
