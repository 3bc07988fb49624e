// What is loaded for each kind of trigger. A loader is given the query only while its kind is the active one, and reads
// nothing otherwise. A failed read counts as no data.
import type { UseQueryResult } from '@tanstack/react-query';
import { useQuery } from '@tanstack/react-query';

import { threadCapabilitiesQuery, threadFilesQuery, threadQuery } from '@/core/hub/threads/queries';
import type { AgentCapabilities } from '@/core/hub/threads/records';
import { machineSkillsQuery, projectSkillsQuery } from '@/data/agents/skills/queries';
import { issuesQuery } from '@/data/issues/queries';
import { companyPullsQuery, threadPullsQuery } from '@/data/pulls/github/queries';
import { repositoriesQuery } from '@/data/repositories/queries';
import { errorText } from '@/ui/components/feedback/errors';
import { useDebounced } from '@/ui/hooks/use-debounced';

import type { BoxPlaces, TriggerKind, TriggerWord } from '../triggers';

import { fileGroups, splitPath } from './file-groups';
import { issueGroups, pullEntry, pullGroups } from './reference-groups';
import { skillGroups } from './skill-groups';
import {
  commandGroups,
  filterSlash,
  newSessionSlash,
  slashItems,
  slashItemsAt,
  withoutOrvaneCommands,
} from './slash-items';
import type { SuggestionGroup, SuggestionState } from './suggestion';

/**
 * Typing must rest this long before a search for issues is sent.
 */
const SEARCH_PAUSE_MS = 150;
const SHORTEST_SEARCH = 2;

/**
 * The capabilities are handed in, as the commands are built without a read of their own.
 */
interface SuggestionContext extends BoxPlaces {
  capabilities?: AgentCapabilities | null;
}

/** For a box: it finds the session's device, login and commands by itself. */
export function useBoxSuggestions(trigger: TriggerWord, atStart: boolean, places: BoxPlaces) {
  const { threadId = '' } = places;
  // Without a session there is no id to ask for, so both reads stay off.
  const enabled = threadId !== '';
  const { data: thread } = useQuery({ ...threadQuery(threadId), enabled });
  const { data: offered } = useQuery({ ...threadCapabilitiesQuery(threadId), enabled });
  // What the box was given wins over what the session's record says, so a caller can set the
  // device or the login, and the record fills the gaps once it has loaded.
  const context = {
    ...places,
    machineId: places.machineId ?? thread?.machine_id,
    account: places.account ?? thread?.account,
    capabilities: offered?.capabilities,
  };
  const state = useSuggestionData(trigger, context, atStart);
  const slash = trigger.kind === 'command';
  // Gets a query only for "/" in a box without a session, and gives undefined otherwise. It is
  // called on every render all the same, as React needs the same hooks in the same order.
  const beforeSession = useStartSkills(slash && !threadId ? trigger.query : undefined, context);
  return beforeSession ?? (slash ? { ...state, groups: withoutOrvaneCommands(state.groups) } : state);
}

export function useSuggestionData(trigger: TriggerWord, context: SuggestionContext, atStart: boolean): SuggestionState {
  // Undefined means that the kind is not active. An empty string is an active kind with nothing
  // typed after its sign, so the two must not be mixed up.
  const queryOf = (kind: TriggerKind) => (trigger.kind === kind ? trigger.query : undefined);
  const files = useFiles(queryOf('file'), context);
  const pulls = usePulls(queryOf('pull'), context);
  const issues = useIssues(queryOf('issue'), context);
  const skills = useSkills(queryOf('skill'), context);
  // At most one loader has a query and so a result; the others give undefined. What is left over
  // is the slash.
  return files ?? pulls ?? issues ?? skills ?? commands(trigger.query, context, atStart);
}

type Loaded = SuggestionState | undefined;

/** A list that could not be read does not show `empty`, as that would not be true. */
const stateOf = (groups: SuggestionGroup[], list: UseQueryResult<unknown>, empty: string): SuggestionState => ({
  groups,
  loading: list.isLoading && groups.length === 0,
  empty: list.isLoadingError ? errorText(list.error) : empty,
});

function commands(query: string, { threadId, capabilities }: SuggestionContext, atStart: boolean) {
  // Undefined makes the default apply, which adds the hub's own commands; an empty list keeps them
  // out where there is no session to carry them out.
  const items = slashItemsAt(slashItems(capabilities, threadId ? undefined : []), atStart);
  return { groups: commandGroups(filterSlash(items, query)), loading: false };
}

function useFiles(query: string | undefined, { threadId = '' }: BoxPlaces): Loaded {
  const enabled = query !== undefined && threadId !== '';
  // The read depends on the folder and not on the last part: "src/co" and "src/cor" both ask for
  // "src", and the narrowing happens here on the entries.
  const { data } = useQuery({ ...threadFilesQuery(threadId, splitPath(query ?? '').dir), enabled });
  // The return has to stand below the hooks, in this loader as in the others, so that a change of
  // kind does not change their number.
  if (query === undefined) return undefined;
  // An answer without `entries` counts as an empty folder. As no words for the empty case are
  // given, the list stays hidden until something matches.
  return { groups: fileGroups(query, data && 'entries' in data ? data.entries : undefined), loading: false };
}

function usePulls(query: string | undefined, { threadId = '', projectId = '' }: BoxPlaces): Loaded {
  const enabled = query !== undefined;
  const { data: own = [] } = useQuery({ ...threadPullsQuery(threadId), enabled: enabled && threadId !== '' });
  const all = useQuery({ ...companyPullsQuery('all'), enabled });
  const { data: repositories } = useQuery({ ...repositoriesQuery(projectId), enabled: enabled && projectId !== '' });
  if (query === undefined) return undefined;
  // Until the repositories are known, or without a project, there is no set and pull requests of
  // every repository pass. With a set, its `false` is kept, since `??` replaces only a missing
  // answer.
  const inProject = projectId && repositories ? new Set(repositories.map(({ id }) => id)) : undefined;
  const others = (all.data ?? []).filter(({ repository_id }) => inProject?.has(repository_id) ?? true);
  // The session's own come first because of two entries with one id the first is kept, and these
  // are marked as belonging to a session.
  const groups = pullGroups(query, [
    ...own.map((pull) => pullEntry(pull, true)),
    ...others.map((pull) => pullEntry(pull, pull.sessions.length > 0)),
  ]);
  const empty = query ? `No pull request matches ${query}.` : "No pull requests in this project's repositories yet.";
  // Loading and failure are judged by the company's list alone. The session's own pull requests
  // can be shown before it arrives.
  return stateOf(groups, all, empty);
}

function useIssues(query: string | undefined, { projectId = '' }: BoxPlaces): Loaded {
  const enabled = query !== undefined && projectId !== '';
  // The search follows the debounced text, while the ranking below uses the text as it is now.
  // Results for an older search are thus filtered again and do not show up wrongly.
  const q = useDebounced(query ?? '', SEARCH_PAUSE_MS);
  const all = useQuery({ ...issuesQuery(projectId, {}), enabled });
  // Adds to the general list what the search finds. A single character is matched against the
  // loaded issues only.
  const { data: found = [] } = useQuery({
    ...issuesQuery(projectId, { q }),
    enabled: enabled && q.length >= SHORTEST_SEARCH,
  });
  if (query === undefined) return undefined;
  // An issue can be in both lists; the grouping keeps one for each id.
  const groups = issueGroups(query, [...(all.data ?? []), ...found]);
  return stateOf(groups, all, query ? `No issue matches ${query}.` : 'No issues in this project yet.');
}

function useSkills(query: string | undefined, context: SuggestionContext): Loaded {
  const { project, device, list } = useSkillLists(query !== undefined, context);
  if (query === undefined) return undefined;
  const { skills = [], commands: described = [] } = context.capabilities ?? {};
  // Capabilities list skills by name alone, so the description is borrowed from the command of the
  // same name, and is empty when there is none.
  const agent = skills.map((name) => ({
    name,
    description: described.find((command) => command.name === name)?.description ?? '',
  }));
  const groups = skillGroups(query, { project, device, agent });
  const empty = query
    ? `No skill matches ${query}.`
    : "No skills yet. Add them on the project's or the device's Skills page.";
  return stateOf(groups, list, empty);
}

/** What "/" offers in a box that starts a session. */
function useStartSkills(query: string | undefined, places: BoxPlaces): Loaded {
  const { project, device, list } = useSkillLists(query !== undefined, places);
  if (query === undefined) return undefined;
  // The agent's own skills are absent here, as no session has reported them yet. Between the other
  // two the project's skill wins over the device's of the same name.
  const groups = commandGroups(filterSlash(newSessionSlash(project, device), query));
  const empty = query ? `No skill matches ${query}.` : 'No skills in this project or on this device yet.';
  return stateOf(groups, list, empty);
}

/**
 * Both places that offer skills share these reads. The project's query is returned whole, since
 * its state decides whether the list says it is loading or failed; a failed read of the device
 * just gives no skills.
 */
function useSkillLists(enabled: boolean, { projectId = '', machineId = '', account }: BoxPlaces) {
  const list = useQuery({ ...projectSkillsQuery(projectId), enabled: enabled && projectId !== '' });
  const { data: device = [] } = useQuery({
    ...machineSkillsQuery(machineId, account),
    enabled: enabled && machineId !== '',
  });
  return { project: list.data ?? [], device, list };
}
