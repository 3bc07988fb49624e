/*
 * Writes the short lines that describe secrets and passwords, joined by `dotted`, which drops
 * empty parts.
 */
import { dotted } from '@/lib/dotted';
import { vaultSize } from '@/lib/size-words';

import type { VaultPassword, VaultSecret } from './records';

/** "File · 1.5 KB". Empty for a text. */
export const fileWords = ({ kind, size_bytes }: VaultSecret) =>
  kind === 'file' ? `File · ${vaultSize(size_bytes)}` : '';

/**
 * `||` lets an empty project key fall back to "Project" too, which `??` would not do.
 */
const ownerOf = ({ scope, project_key }: VaultSecret) => (scope === 'company' ? 'Company' : project_key || 'Project');

export const secretLine = (secret: VaultSecret) => dotted(ownerOf(secret), fileWords(secret), secret.description);

export const secretOrigin = (secret: VaultSecret) => `${ownerOf(secret)} secret · v${secret.version}`;

export const passwordLine = ({ username, url }: VaultPassword) => dotted(username, url) || 'Tap to reveal';
