// Which card tells the limits of the login that a session runs under.
import type { Thread } from '@/core/session/thread';
import { HOME_ACCOUNT } from '@/data/models/web-page/runner-accounts';

import type { Company } from './company';

/** The cards of all logins that the session's agent has on its computer. */
export const limitCardsNear = ({ limitCards }: Company, thread: Thread) =>
  limitCards.filter(({ machine_id, provider }) => machine_id === thread.machine_id && provider === thread.provider);

/**
 * The session's login as its card names it. The default login has no name there, but a session may call it by its
 * folder.
 */
export const loginOf = ({ account }: Thread) => (account === HOME_ACCOUNT ? '' : account);

export const limitCardOf = (company: Company, thread: Thread) =>
  limitCardsNear(company, thread).find(({ account }) => account === loginOf(thread));
