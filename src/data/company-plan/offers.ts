// The plans side by side.
import { listed } from '@/lib/listed';

import { limitAmount } from './limits';
import type { CompanyPlan, PlanModule, PlanOffer } from './records';

export const FREE_PLAN = 'free';

/** A plan of the company's that is no longer on offer stands before those that are. */
export const orderedPlans = ({ plan, plans }: Pick<CompanyPlan, 'plan' | 'plans'>) =>
  plans.some(({ key }) => key === plan.key)
    ? { cards: plans, firstForSale: 0 }
    : { cards: [plan, ...plans], firstForSale: 1 };

/** An allowance is a round figure: "5 GB". */
export const planAmount = (key: string, amount: number) => limitAmount(key, amount).replace('.0 ', ' ');

/** What a plan includes. When it has all of the plan before it, only what it adds is listed. */
export function modulesText(card: PlanOffer, previous: PlanOffer | undefined, modules: readonly PlanModule[]): string {
  const held = modules.filter(({ key }) => card.modules.includes(key));
  if (!previous?.modules.every((key) => card.modules.includes(key))) {
    return card.all_modules ? 'Every module' : labelsOf(held) || 'No modules';
  }
  const more = labelsOf(held.filter(({ key }) => !previous.modules.includes(key)));
  return `Everything in ${previous.name}${more && `, plus ${more}`}`;
}

const labelsOf = (modules: PlanModule[]) => listed(modules.map(({ label }) => label));

/** A mail to the platform about one plan. Empty when it has no address. */
export const contactLink = (contact: string, { name }: Pick<PlanOffer, 'name'>) =>
  contact && `${contact}${contact.includes('?') ? '&' : '?'}subject=${encodeURIComponent(`The ${name} plan`)}`;
