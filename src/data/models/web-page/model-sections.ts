import type { Machine } from '@/core/hub/machine';
import { builtInModels } from '../catalogue';
import type { ModelSection } from '../model-sections';
import { defaultSection, deviceSections, sectionId } from '../model-sections';
import { PROVIDER_LABELS } from '../providers';
import type { AccountBadge } from '../runner-accounts';
import { badgeOf } from '../runner-accounts';

/** For forms that fit any machine: without one, every provider is offered. */
export function formSections(machine?: Machine): ModelSection[] {
  if (machine) return deviceSections(machine);
  return [...PROVIDER_LABELS.keys()].map((provider) => ({
    ...defaultSection(provider, builtInModels(provider), { provider, installed: true, signed_in: true }),
    status: '',
  }));
}

interface LoginSettings {
  provider: string;
  account: string;
  default: boolean;
  effective: { enabled: boolean };
}

/** The ids of the sections whose logins are switched off. */
export const offSections = (settings: readonly LoginSettings[]): Set<string> =>
  new Set(
    settings
      .filter(({ effective }) => !effective.enabled)
      .flatMap(({ provider, account, default: usual }) => [
        sectionId(provider, account),
        ...(usual ? [sectionId(provider, '')] : []),
      ]),
  );

/** Tells a provider's logins apart, where several are offered. */
export function sectionBadge(sections: readonly ModelSection[], section?: ModelSection): AccountBadge | undefined {
  const logins = sections.filter(({ provider, folder }) => folder && provider === section?.provider);
  return section?.folder && logins.length > 1 ? badgeOf(section.title) : undefined;
}
