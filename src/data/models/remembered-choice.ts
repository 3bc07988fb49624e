// The agent, model and effort that the person last started a session with, for each machine.
import type { Machine } from '@/core/hub/machine';
import { scopedKey } from '@/platform/shown-account';
import type { ChoiceStore } from '@/lib/choice-file';
import type { WireRecord } from '@/lib/wire-data';
import { jsonOf, recordOf } from '@/lib/wire-data';

import { optionOf } from './model-choice';
import type { ModelSection } from './model-sections';
import { sectionId } from './model-sections';
import { PROVIDER_LABELS } from './providers';

/** An empty account, model or effort stands for the agent's default. */
export interface SessionChoice {
  provider: string;
  account: string;
  model: string;
  effort: string;
}

let store: ChoiceStore | undefined;

/** Sets where the choices are kept. Until it is called nothing is remembered. */
export function setChoiceStore(choices: ChoiceStore) {
  store = choices;
}

const keyOf = (machineId: string) => scopedKey(`orvane.session-choice.${machineId}`);

export function rememberChoice(machineId: string, { provider, account, model, effort }: SessionChoice) {
  store?.setItem(keyOf(machineId), JSON.stringify({ provider, account, model, effort }));
}

export const rememberedChoice = (machineId: string) =>
  choiceOf(recordOf(jsonOf(store?.getItem(keyOf(machineId)) ?? '')));

function choiceOf({ provider, account, model, effort }: WireRecord): SessionChoice | undefined {
  const isChoice =
    typeof provider === 'string' &&
    PROVIDER_LABELS.has(provider) &&
    typeof account === 'string' &&
    typeof model === 'string' &&
    typeof effort === 'string';
  return isChoice ? { provider, account, model, effort } : undefined;
}

/** What a new session on the machine starts with: the remembered choice while it is still offered. */
export function initialChoice(machine: Machine | undefined, sections: readonly ModelSection[]): SessionChoice {
  const open = sections.filter(({ disabled }) => !disabled);
  const kept = machine && rememberedChoice(machine.id);
  const place = kept && open.find(({ id }) => id === sectionId(kept.provider, kept.account));
  if (place && optionOf(place.models, kept.model)) return kept;
  const { provider, account } = open[0] ?? sections[0] ?? { provider: 'claude', account: '' };
  return { provider, account, model: '', effort: '' };
}
