// An agent can run on a subscription instead of one login: on every device that is signed in to the same plan. Its
// `account` is then "sub:" with the subscription's id, and perhaps a colon and more, which tells plans of one owner apart.
import type { AgentSubscription } from './records';

const PREFIX = 'sub:';

export const isSubscription = (account: string) => account.startsWith(PREFIX) && account.length > PREFIX.length;

/** A text without the second part stands for any. */
export function sameSubscription(one: string, other: string): boolean {
  if (!isSubscription(one) || !isSubscription(other)) return false;
  const [id, part = ''] = one.slice(PREFIX.length).split(':');
  const [otherId, otherPart = ''] = other.slice(PREFIX.length).split(':');
  return id === otherId && (!part || !otherPart || part === otherPart);
}

/** What people read for an agent's account. */
export function agentAccountName(account: string, subscriptions: AgentSubscription[] = []): string {
  if (!isSubscription(account)) return account;
  const subscription = subscriptions.find(({ id }) => id === account || sameSubscription(id, account));
  return subscription?.name || 'its subscription';
}
