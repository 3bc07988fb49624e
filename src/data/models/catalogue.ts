// The models that each agent offers: those that its machine reports, and a built-in list for when it reports none.
import type { ModelOption } from '@/core/hub/machine';

import { modelName } from './model-name';

const UP_TO_HIGH = ['low', 'medium', 'high'];
const UP_TO_XHIGH = [...UP_TO_HIGH, 'xhigh'];
const UP_TO_MAX = [...UP_TO_XHIGH, 'max'];

/** Which effort an agent uses when none is chosen, by the full id of the model. */
const DEFAULT_EFFORTS = new Map([
  ['claude-fable-5', 'medium'],
  ['claude-opus-5-5', 'medium'],
  ['claude-opus-5', 'high'],
  ['claude-opus-4-8', 'high'],
  ['claude-opus-4-7', 'xhigh'],
  ['claude-opus-4-6', 'high'],
  ['claude-opus-4-5', 'high'],
  ['claude-sonnet-5-5', 'high'],
  ['claude-sonnet-5', 'high'],
  ['claude-sonnet-4-6', 'high'],
  ['claude-haiku-5-5', 'medium'],
]);

const BRACKETS = /\[.*\]$/;
const DATE = /-\d{8}$/;

function withEffort(option: ModelOption): ModelOption {
  const id = (option.model ?? '').replace(BRACKETS, '').replace(DATE, '');
  const effort = DEFAULT_EFFORTS.get(id.startsWith('claude-fable-5') ? 'claude-fable-5' : id);
  return { ...option, defaultEffort: effort && option.efforts?.includes(effort) ? effort : undefined };
}

/** The first is the one that Claude uses by itself. */
const CLAUDE_MODELS: ModelOption[] = [
  { value: 'opus', model: 'claude-opus-5-5', label: 'Opus 5.5', description: 'For complex work and everyday tasks' },
  { value: 'sonnet', model: 'claude-sonnet-5-5', label: 'Sonnet 5.5', description: 'Most efficient for simpler tasks' },
  { value: 'haiku', model: 'claude-haiku-5-5', label: 'Haiku 5.5', description: 'Fastest for quick answers' },
  { value: 'fable', model: 'claude-fable-5-2', label: 'Fable 5.2', description: 'For your toughest challenges' },
];

/** Marks what an agent uses by itself, as far as the app knows. */
const USUAL = { default: true, guessed: true };

const MODELS: Record<string, ModelOption[]> = {
  claude: CLAUDE_MODELS.map((option, at) => withEffort({ ...option, efforts: UP_TO_MAX, ...(at === 0 && USUAL) })),
  codex: [
    {
      ...USUAL,
      value: '',
      label: 'As configured',
      description: "The model in Codex's own settings",
      efforts: UP_TO_HIGH,
      defaultEffort: 'medium',
    },
  ],
  antigravity: [
    { value: '', label: 'Auto', description: 'Antigravity picks the model', default: true },
    { value: 'gemini-4-neon', label: 'Gemini 4 Neon', efforts: UP_TO_XHIGH },
    { value: 'gemini-4-carbon', label: 'Gemini 4 Carbon', efforts: UP_TO_HIGH },
    { value: 'gemini-4-hydrogen', label: 'Gemini 4 Hydrogen', efforts: UP_TO_XHIGH },
  ],
  gemini: [
    { value: '', label: 'Auto', description: 'Gemini CLI picks the model for each task', default: true },
    { value: 'pro', label: 'Pro', description: 'For complex work' },
    { value: 'flash', label: 'Flash', description: 'Fast, for everyday tasks' },
    { value: 'flash-lite', label: 'Flash-Lite', description: 'Fastest for quick answers' },
  ],
};

/** By provider, in display order. */
export const STATIC_MODELS: ReadonlyMap<string, readonly ModelOption[]> = new Map(Object.entries(MODELS));

export const builtInModels = (provider: string) => STATIC_MODELS.get(provider) ?? [];

/** What people read for a model that a session was started with. */
export const modelLabel = (provider: string, model: string) =>
  builtInModels(provider).find(({ value }) => value === model)?.label ?? modelName(model);

/** The models that an agent reports, as the app shows them. */
export const reportedModels = (reported: readonly ModelOption[]) => withDefault(reported).map(withEffort);

/**
 * Adds to the option without a value which model it stands for. The option is left out when another one stands for the
 * same model.
 */
function withDefault(options: readonly ModelOption[]): readonly ModelOption[] {
  const own = options.find(({ value }) => value === '');
  if (!own) return options;
  const replace = (old: ModelOption, changes: Partial<ModelOption>) =>
    options.map((option) => (option === old ? { ...old, default: true, ...changes } : option));

  const { model, label, description } = own;
  if (!model) return replace(own, { label: label === 'Default' ? 'Auto' : label });
  const twin = options.find((option) => option.value !== '' && option.model === model);
  if (twin) return replace(twin, {}).filter((option) => option !== own);
  const name = modelName(model);
  return replace(own, { label: name, description: description?.replace(`${name} · `, '') });
}
