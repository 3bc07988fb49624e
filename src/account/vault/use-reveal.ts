import { useState } from 'react';

import { useRevealVaultPassword, useRevealVaultSecret } from '@/data/vault/changes';
import type { VaultPassword, VaultSecret } from '@/data/vault/records';
import { useOnce } from '@/ui/hooks/use-once';

export type VaultSelection = { kind: 'secret'; item: VaultSecret } | { kind: 'password'; item: VaultPassword };

export interface Revealed {
  value: string;
  notes?: string;
}

/** Reveals one item. The value lives in this state alone, and so goes with the component that uses the hook. */
export function useReveal({ kind, item: { id, production } }: VaultSelection) {
  const secret = useRevealVaultSecret();
  const password = useRevealVaultPassword();
  const [revealed, setRevealed] = useState<Revealed>();
  const [message, setMessage] = useState('');

  async function ask(reason: string | undefined): Promise<Revealed> {
    if (kind === 'secret') return { value: (await secret.mutateAsync({ id, reason })).value ?? '' };
    const answer = await password.mutateAsync({ id, reason });
    return { value: answer.password, notes: answer.notes };
  }

  const [handleReveal, revealing] = useOnce(async (typed: string) => {
    const reason = typed.trim() || undefined;
    if (production && !reason) return setMessage('Enter a short reason before revealing a production item.');
    setMessage('');
    await ask(reason).then(setRevealed, (error: Error) => setMessage(error.message || 'Could not reveal value.'));
    // The mutations would otherwise keep a copy of the value after "Hide".
    secret.reset();
    password.reset();
  });

  return { revealed, message, revealing, handleReveal, hide: () => setRevealed(undefined) };
}
