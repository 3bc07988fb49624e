// The further models that get the same first message, each in a session of its own.
import { DEFAULT_LABEL } from '@/data/models/model-choice';
import type { ModelSection } from '@/data/models/model-sections';
import { sectionId } from '@/data/models/model-sections';
import { providerLabel } from '@/data/models/providers';
import type { SessionChoice } from '@/data/models/remembered-choice';

export const MAX_ALSO = 3;

export interface AlsoOption {
  id: string;
  label: string;
  choice: SessionChoice;
}

type Sections = readonly ModelSection[];

export const alsoKey = ({ provider, account, model }: SessionChoice) => `${provider}:${account}:${model}`;

const sectionOf = (sections: Sections, { provider, account }: SessionChoice) =>
  sections.find(({ id }) => id === sectionId(provider, account));

/** "Claude · Opus 5.5 (Work)" */
export function alsoName(sections: Sections, choice: SessionChoice): string {
  const section = sectionOf(sections, choice);
  const model = section?.models.find(({ value }) => value === choice.model)?.label ?? (choice.model || DEFAULT_LABEL);
  return `${providerLabel(choice.provider)} · ${model}${section && choice.account ? ` (${section.title})` : ''}`;
}

/** The main choice may leave the model to the login, so the key names the model that will run. */
function mainKey(sections: Sections, main: SessionChoice) {
  const usual = sectionOf(sections, main)?.models.find((option) => option.default)?.value;
  return alsoKey({ ...main, model: main.model || (usual ?? '') });
}

/** The further models without the main choice. That may change to one of them later, and nothing should run twice. */
export const besideMain = (sections: Sections, main: SessionChoice, also: readonly SessionChoice[]) =>
  also.filter((choice) => alsoKey(choice) !== mainKey(sections, main));

export function alsoChoices(sections: Sections, main: SessionChoice, also: readonly SessionChoice[]): AlsoOption[] {
  const taken = new Set([mainKey(sections, main), ...also.map(alsoKey)]);
  return sections
    .filter(({ disabled }) => !disabled)
    .flatMap(({ provider, account, models }) =>
      models.map(({ value }) => ({ provider, account, model: value, effort: '' })),
    )
    .filter((choice) => choice.model !== '' && !taken.has(alsoKey(choice)))
    .map((choice) => ({ id: alsoKey(choice), label: alsoName(sections, choice), choice }));
}

export const withAlso = (also: readonly SessionChoice[], choice: SessionChoice) =>
  also.length >= MAX_ALSO || also.some((other) => alsoKey(other) === alsoKey(choice)) ? also : [...also, choice];
