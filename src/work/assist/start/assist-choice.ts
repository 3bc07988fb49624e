// In which project, on which device and with which model a new assist runs.
import type { Machine } from '@/core/hub/machine';
import { agentBody } from '@/data/models/model-choice';
import { deviceSections } from '@/data/models/model-sections';
import type { SessionChoice } from '@/data/models/remembered-choice';
import type { ChoiceStore } from '@/lib/choice-file';
import { fileChoiceStore } from '@/lib/choice-file';
import { jsonOf, recordOf, textOf } from '@/lib/wire-data';
import type { AssistStartBody } from '@/data/assists/records';

export interface AssistChoice extends SessionChoice {
  /** Empty when there is no device. */
  machineId: string;
}

export const ASSIST_PROVIDERS = ['claude'];

const CHOICE_KEY = 'orvane.issueAssist.choice';
const PROJECT_KEY = 'orvane.issueAssist.project';

/** The assistant runs on the person's own login, so only on their own devices. */
export const assistMachines = (machines: readonly Machine[]) =>
  machines.filter(
    ({ mine, agents }) =>
      mine && agents.some(({ provider, installed }) => installed && ASSIST_PROVIDERS.includes(provider)),
  );

export const assistSections = (machine: Machine | undefined) =>
  deviceSections(machine).filter(({ provider }) => ASSIST_PROVIDERS.includes(provider));

export function assistChoice(
  machines: readonly Machine[],
  preferred: Machine | undefined,
  remembered: AssistChoice | undefined,
  chosen: AssistChoice | undefined,
): AssistChoice {
  const eligible = assistMachines(machines);
  const kept = [chosen, remembered].find((choice) => eligible.some(({ id }) => id === choice?.machineId));
  if (kept) return kept;
  const machine =
    eligible.find(({ id }) => id === preferred?.id) ?? eligible.find(({ online }) => online) ?? eligible[0];
  const account = assistSections(machine).find(({ disabled }) => !disabled)?.account ?? '';
  return { machineId: machine?.id ?? '', provider: 'claude', account, model: '', effort: '' };
}

export const initialProject = <Project extends { id: string }>(
  projects: readonly Project[],
  wantedId: string | undefined,
  rememberedId: string | null,
): Project | undefined =>
  projects.find(({ id }) => id === wantedId) ?? projects.find(({ id }) => id === rememberedId) ?? projects[0];

export const startBody = (
  choice: AssistChoice,
  text: string,
  { attachments = [], source }: Pick<AssistStartBody, 'attachments' | 'source'>,
): AssistStartBody => ({
  machine_id: choice.machineId,
  ...agentBody(choice),
  text,
  ...(attachments.length > 0 && { attachments }),
  ...(source && { source }),
});

const store = fileChoiceStore('orvane-issue-assist.json');

export const phoneAssistStore = () => store;

export const rememberAssist = (to: ChoiceStore, { machineId, provider, account, model, effort }: AssistChoice) =>
  to.setItem(CHOICE_KEY, JSON.stringify({ machineId, provider, account, model, effort }));

export function rememberedAssist(from: ChoiceStore): AssistChoice | undefined {
  const { machineId, account, model, effort, ...kept } = recordOf(jsonOf(from.getItem(CHOICE_KEY) ?? ''));
  const provider = ASSIST_PROVIDERS.find((known) => known === kept.provider);
  if (typeof machineId !== 'string' || !provider) return undefined;
  return { machineId, provider, account: textOf(account), model: textOf(model), effort: textOf(effort) };
}

export const rememberAssistProject = (to: ChoiceStore, id: string) => to.setItem(PROJECT_KEY, id);
export const rememberedAssistProject = (from: ChoiceStore) => from.getItem(PROJECT_KEY);
