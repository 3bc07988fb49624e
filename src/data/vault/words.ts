import { dotted } from '@/lib/dotted';

import type { VaultPassword, VaultSecret } from './records';

const KB = 1024;
const MB = KB * KB;

function sizeWords(bytes: number): string {
  if (bytes < KB) return `${bytes} B`;
  return bytes < MB ? `${(bytes / KB).toFixed(1)} KB` : `${(bytes / MB).toFixed(2)} MB`;
}

/** "File · 1.5 KB". Empty for a text. */
export const fileWords = ({ kind, size_bytes }: VaultSecret) =>
  kind === 'file' ? `File · ${sizeWords(size_bytes)}` : '';

const ownerOf = ({ scope, project_key }: VaultSecret) => (scope === 'company' ? 'Company' : project_key || 'Project');

export const secretLine = (secret: VaultSecret) => dotted(ownerOf(secret), fileWords(secret), secret.description);

export const secretOrigin = (secret: VaultSecret) => `${ownerOf(secret)} secret · v${secret.version}`;

export const passwordLine = ({ username, url }: VaultPassword) => dotted(username, url) || 'Tap to reveal';
