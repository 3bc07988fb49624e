// Which card tells the limits of the login that a session runs under.
import type { Thread } from '@/core/session/thread';
import { HOME_ACCOUNT } from '@/data/models/web-page/runner-accounts';

import type { Company } from './company';

/** Of all logins that its agent has on its computer. */
export const limitCardsNear = ({ limitCards }: Company, thread: Thread) =>
  limitCards.filter(({ machine_id, provider }) => machine_id === thread.machine_id && provider === thread.provider);

/** A card leaves the default login unnamed, which a session may call by its folder. */
export const loginOf = ({ account }: Thread) => (account === HOME_ACCOUNT ? '' : account);

export const limitCardOf = (company: Company, thread: Thread) =>
  limitCardsNear(company, thread).find(({ account }) => account === loginOf(thread));
