/*
 * Serves a company's vault while it is switched on. Lists leave out values, passwords and notes,
 * which go out one item at a time through a reveal. A reveal needs the read grant, and for a
 * production item a reason, before it is logged and answered.
 */
import type { VaultPassword, VaultSecret } from '@/data/vault/records';

import type { MemberCalls, MemberVisit } from '../calls';
import { byId, HubError } from '../hub-error';

function vaultOf({ company: { vault } }: Pick<MemberVisit, 'company'>) {
  if (!vault.enabled) throw new HubError(409, 'vault_off', 'The vault is off on this hub.');
  return vault;
}

type Reveal = MemberVisit<'POST /vault/secrets/{id}/reveal'>;

/** The item, if the person may read it now. The hub logs that they did. */
function reveal<Item extends VaultSecret | VaultPassword>(
  { company, userId, path, body }: Reveal,
  items: Item[],
): Item {
  const item = byId(items, path.id, 'item');
  if (!item.can_read) throw new HubError(403, 'no_grant', 'You have no read grant on this item.');
  // A reason of blanks alone counts as none.
  if (item.production && !body.reason?.trim()) {
    throw new HubError(422, 'reason_required', 'A production item is only revealed for a reason.');
  }
  // Comes after the checks, so a refused reveal leaves no entry.
  company.vault.reveals.push({ userId, id: item.id, ...body });
  return item;
}

export const vaultCalls: MemberCalls = {
  'GET /vault/status': ({ company }) => ({ enabled: company.vault.enabled }),

  'GET /vault/secrets': (visit) => ({ secrets: vaultOf(visit).secrets.map(({ value: _, ...secret }) => secret) }),

  'GET /vault/passwords': (visit) => {
    // Without `q` this is empty, which every name includes, so all passwords are listed.
    const wanted = (visit.query.get('q') ?? '').toLowerCase();
    const found = vaultOf(visit).passwords.filter(({ name }) => name.toLowerCase().includes(wanted));
    return { passwords: found.map(({ password: _, notes: __, ...entry }) => entry) };
  },

  'POST /vault/secrets/{id}/reveal': (visit) => ({ value: reveal(visit, vaultOf(visit).secrets).value }),

  'POST /vault/passwords/{id}/reveal': (visit) => {
    const { password, notes } = reveal(visit, vaultOf(visit).passwords);
    return { password, notes };
  },
};
