// Which model and effort a choice stands for, and the words for it. An empty value stands for the agent's own default.
import type { AgentChoice } from '@/core/hub/threads/records';
import type { ModelOption } from '@/core/hub/machine';
import { dotted } from '@/lib/dotted';

import { modelName } from './model-name';

export type Options = readonly ModelOption[];

export const DEFAULT_LABEL = 'Default';

export const EFFORT_LABELS: ReadonlyMap<string, string> = new Map([
  ['minimal', 'Minimal'],
  ['low', 'Low'],
  ['medium', 'Medium'],
  ['high', 'High'],
  ['xhigh', 'Extra high'],
  ['max', 'Max'],
]);

export const effortLabel = (effort: string) => (effort ? (EFFORT_LABELS.get(effort) ?? effort) : DEFAULT_LABEL);

/** Undefined for a value that is not offered. */
export const optionOf = (options: Options, value: string) =>
  options.find((option) => option.value === value) ??
  (value === '' ? options.find((option) => option.default) : undefined);

/** An unknown model is taken to have the efforts of the first one. */
export const effortsOf = (options: Options, value: string): string[] =>
  optionOf(options, value)?.efforts ?? options[0]?.efforts ?? [];

export const defaultEffortOf = (options: Options, value: string) => optionOf(options, value)?.defaultEffort ?? '';

/** Exactly one option shows a choice: the one with its value, else the one that stands for it. */
export function isChosen(options: Options, option: ModelOption, value: string): boolean {
  if (options.some((other) => other.value === value)) return option.value === value;
  return value === '' ? option.default === true : option.value === '' && option.model === value;
}

/** `running` is the model that a session is known to run. */
export function chosenModelLabel(options: Options, value: string, running?: string): string {
  if (value !== '') return options.find((option) => option.value === value)?.label ?? modelName(value);
  const usual = options.find((option) => option.default);
  if (usual && !(usual.guessed && running)) return usual.label;
  const model = options.find((option) => option.value === '')?.model ?? running;
  if (!model) return DEFAULT_LABEL;
  return options.find((option) => option.value !== '' && option.model === model)?.label ?? modelName(model);
}

/** "Work · Opus 5.5 · High" */
export const pickerLabel = (place: string, model: string, effort: string, efforts: readonly string[]) =>
  dotted(place, model, effort && efforts.length > 0 && effortLabel(effort));

/** A choice as the hub takes it: without the defaults. */
export const agentBody = ({ provider, account, model, effort }: Required<AgentChoice>): AgentChoice => ({
  provider,
  ...(account && { account }),
  ...(model && { model }),
  ...(effort && { effort }),
});

/** The choice of a model of a login. The effort stays where the model has it. */
export const choiceOfModel = (
  { provider, account, models }: { provider: string; account: string; models: Options },
  model: string,
  effort: string,
): Required<AgentChoice> => ({
  provider,
  account,
  model,
  effort: effortsOf(models, model).includes(effort) ? effort : '',
});
