// The data of one company. Each area brings its sample data as a function here, and its records stand in the company.
import type { PresenceMinute } from '@/shell/presence/records';

import { sampleVault } from './sample/vault';
import { sampleCompanyPlan } from './sample/company-plan';
import { sampleModelKeys } from './sample/model-keys';
import { samplePullComments } from './sample/pull-comments';
import { sampleAgents } from './sample/agents';
import { sampleAssists } from './sample/assists';
import { sampleAttachments } from './sample/attachments';
import { sampleAutomations } from './sample/automations';
import { sampleCalendar } from './sample/calendar';
import { sampleChannels } from './sample/channels';
import { sampleChiefs } from './sample/chiefs';
import { sampleDesigns } from './sample/designs';
import { sampleDevices } from './sample/devices';
import { sampleGithubPulls } from './sample/github-pulls';
import { sampleIssues } from './sample/issues';
import { sampleMachines } from './sample/machines';
import { sampleMail } from './sample/mail';
import { sampleModels } from './sample/models';
import { sampleNotices } from './sample/notices';
import { sampleOrvanePulls } from './sample/orvane-pulls';
import { LANTERN, samplePeople } from './sample/people';
import { samplePreferences } from './sample/preferences';
import { sampleProjects } from './sample/projects';
import { sampleRepositories } from './sample/repositories';
import { sampleSessions } from './sample/sessions';
import { sampleTrackers } from './sample/trackers';
import { sampleUsage } from './sample/usage';
import { sampleWhatsNew } from './sample/whats-new';
import type { CompanySeed } from './seed';

/**
 * Builds one flat object from the seed and from what the areas return. The keys of a sample
 * function's result become fields of the company itself, so two areas that return the same key
 * would collide without a word, and the later spread would win. The same rule lets autoNamed,
 * which stands after the seed, win over a field of that name in it. sampleAssists and
 * sampleAttachments take no seed, so they cannot tell which company is being built.
 */
export const createCompany = (seed: CompanySeed) => ({
  ...seed,
  /** The hub chose its name, and nobody has confirmed it yet. */
  autoNamed: seed.id === LANTERN,
  ...samplePeople(seed),
  ...sampleProjects(seed),
  ...sampleIssues(seed),
  ...sampleAssists(),
  ...sampleAttachments(),
  ...sampleChannels(seed),
  ...sampleMail(seed),
  ...sampleCalendar(seed),
  ...sampleNotices(seed),
  ...sampleRepositories(seed),
  ...sampleDesigns(seed),
  ...sampleGithubPulls(seed),
  ...sampleOrvanePulls(seed),
  ...samplePullComments(seed),
  ...sampleTrackers(seed),
  ...samplePreferences(seed),
  ...sampleUsage(seed),
  ...sampleModelKeys(seed),
  ...sampleCompanyPlan(seed),
  ...sampleVault(seed),
  ...sampleWhatsNew(seed),
  ...sampleMachines(seed),
  ...sampleModels(seed),
  ...sampleDevices(seed),
  ...sampleSessions(seed),
  ...sampleAgents(seed),
  ...sampleChiefs(seed),
  ...sampleAutomations(seed),
  /** The minutes in which people's phones were in use, by user id. */
  presence: {} as Record<string, PresenceMinute[]>,
});

/**
 * Inferred from createCompany, not written out, so a record that an area adds to its sample
 * function is typed here at once. This is why presence is cast above: inferred from an empty
 * object alone, it could not be indexed by user id.
 */
export type Company = ReturnType<typeof createCompany>;
