import { agoPhrase } from '@/core/hub/time-words';
import type { Machine, ModelOption } from '@/core/hub/machine';
import { chosenModelLabel, defaultEffortOf, effortsOf, pickerLabel } from '@/data/models/model-choice';
import { MODES } from '@/data/models/permission-modes';

/** "Opus 5.5 · Medium". If no effort is chosen, this names the one that the agent will use. */
export const chipLabel = (models: readonly ModelOption[], model: string, effort: string) =>
  pickerLabel('', chosenModelLabel(models, model), effort || defaultEffortOf(models, model), effortsOf(models, model));

/** Stands for the name of a branch that the device will choose. */
export const NAMED_FOR_YOU = 'Named for you';

export const openByText = ({ owner_name }: Machine) => `Open for use by ${owner_name || 'its owner'}`;

export const modeList = (modes: readonly string[]) =>
  MODES.filter(({ value }) => modes.includes(value))
    .map(({ label }) => label)
    .join(', ');

const seen = ({ last_seen_at }: Machine) => (last_seen_at ? `, seen ${agoPhrase(last_seen_at)}` : '');

export const offlineHint = (device: Machine) =>
  `${device.name} is offline${seen(device)}. Open Orvane on it, or pick another.`;

export function deviceLine(device: Machine): string {
  const state = device.online ? 'Online' : `Offline${seen(device)}: open Orvane on it`;
  return device.mine ? state : `${state} · ${openByText(device)}`;
}
