import type { ModelOption } from '@/core/hub/machine';
import { builtInModels, reportedModels } from '../catalogue';
import { modelName } from '../model-name';

/** For a list as a command line prints it: names the models, and puts aliases before full ids. */
export function modelOptions(provider: string, list: readonly ModelOption[] = []): readonly ModelOption[] {
  if (list.length === 0) return builtInModels(provider);
  const named = list.map((option) => ({
    ...option,
    label: option.label === option.value ? modelName(option.value) : option.label.replace(/ \(recommended\)$/, ''),
  }));
  const isAlias = ({ value }: ModelOption) => !value.includes('-');
  return reportedModels([...named.filter(isAlias), ...named.filter((option) => !isAlias(option))]);
}

/** What a session is known to run takes the place of a default that was only guessed. */
export function withRunning(options: readonly ModelOption[], running?: string): readonly ModelOption[] {
  const guess = options.find((option) => option.default && option.guessed);
  const known = options.find(({ model }) => running && model === running);
  if (!guess || !known || guess === known) return options;
  return options.map((option) => {
    if (option === known) return { ...option, default: true, guessed: true };
    return option === guess ? { ...option, default: undefined, guessed: undefined } : option;
  });
}
