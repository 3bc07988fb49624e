/*
 * Answers the calls about a company's repositories: listing and linking them, reading their
 * content, and connecting GitHub accounts. All state lives in the company that comes with the
 * visit, and the handlers change it in place. A handler first looks up what it needs, so that a
 * refusal comes before any change, then alters the record and announces the repository's id. Calls
 * that read files or commits go through one gate, which demands a finished copy and a known ref.
 * Records leave through a filter that strips the bulky content.
 */
import type { Repository, RepositoryEntry } from '@/data/repositories/records';

import type { MemberCalls, MemberVisit, Visitor } from '../calls';
import { byId, find, HubError, requireTexts } from '../hub-error';
import type { HubProject } from '../sample/projects';
import type { HubRepository } from '../sample/repositories';
import { openProject } from './projects';

const PAGE = 20;
/**
 * Compared with the length of a string, so it counts UTF-16 units and not bytes.
 */
const LONGEST_TEXT = 400_000;

/** The repository that a call is about. */
export const repositoryOf = ({ company }: Visitor, id: string): HubRepository =>
  byId(company.repositories, id, 'repository');

/** The same, once its content can be read at `ref`. */
export function copyAt(visit: Visitor, id: string, ref: string | null): HubRepository {
  const repository = repositoryOf(visit, id);
  // Comes before the check of the ref, because a repository that has just been added has no
  // branches or commits yet and would otherwise be reported as lacking the ref.
  if (repository.copy_state !== 'ready') throw new HubError(409, 'copying', 'The repository is still being copied.');
  const refs = [...repository.branches, ...repository.commits.map(({ sha }) => sha)];
  // The result is dropped; the call is here to refuse an unknown ref, and a missing one, since
  // null equals no branch or sha. The ref picks no version: the same files and commits are handed
  // out for each valid one.
  find(refs, (one) => one === ref, 'branch or commit');
  return repository;
}

export function shown({ company }: Visitor, repository: HubRepository, project?: HubProject): Repository {
  // The underscored names exist just to keep those four fields out of the rest. A new field on the
  // hub's record goes out to clients unless it is added here.
  const { files: _, branches: __, commits: ___, starredBy: ____, ...record } = repository;
  // The base branch belongs to the pair of project and repository, so it is filled in only when
  // the caller passes a project.
  const base_branch = project && company.baseBranches[`${project.id}/${record.id}`];
  return { ...record, base_branch };
}

function tell({ hub, company }: MemberVisit, type: 'created' | 'updated' | 'removed', { id }: HubRepository) {
  hub.announce(company, { type: `repository.${type}`, data: { id } });
}

/**
 * The new record starts as “copying” with nothing in it, so the calls that read its content answer
 * 409 for now. The project is opened while the record is being built, before the push, so a
 * refusal there leaves no trace.
 */
function follow(visit: MemberVisit, source_url: string, github?: Repository['github']) {
  const repository: HubRepository = {
    id: crypto.randomUUID(),
    name: source_url.split('/').at(-1) ?? source_url,
    source_url,
    github,
    created_at: visit.hub.now().toISOString(),
    state: 'following',
    copy_state: 'copying',
    default_branch: '',
    head_sha: '',
    project_ids: [openProject(visit, visit.path.id).id],
    files: {},
    branches: [],
    commits: [],
  };
  visit.company.repositories.push(repository);
  tell(visit, 'created', repository);
  return shown(visit, repository);
}

/** What stands directly in a folder, folders first. */
function entriesOf(files: HubRepository['files'], folder: string): RepositoryEntry[] {
  // The slash at the end keeps the folder “src” from also matching “src-old/a.ts”. The root needs
  // an empty prefix, as paths don't begin with a slash.
  const prefix = folder === '' ? '' : `${folder}/`;
  const entries = new Map<string, string>();
  for (const path of Object.keys(files)) {
    if (!path.startsWith(prefix)) continue;
    // In the folder “src”, the path “src/lib/a.ts” gives the name “lib” with “a.ts” left over, so
    // it is a folder; “src/b.ts” leaves nothing over and is a file.
    const [name = '', ...deeper] = path.slice(prefix.length).split('/');
    // Many files below one subfolder set the same key again, so the subfolder is listed once.
    entries.set(name, deeper.length > 0 ? 'dir' : 'file');
  }
  // Sorting by type puts folders first simply because “dir” comes before “file” in the alphabet.
  return [...entries]
    .map(([name, type]) => ({ name, type }))
    .sort((a, b) => a.type.localeCompare(b.type) || a.name.localeCompare(b.name));
}

export const repositoryCalls: MemberCalls = {
  'GET /repositories': (visit) => ({ repositories: visit.company.repositories.map((one) => shown(visit, one)) }),

  'GET /repositories/{id}': (visit) => shown(visit, repositoryOf(visit, visit.path.id)),

  'DELETE /repositories/{id}': (visit) => {
    const repository = repositoryOf(visit, visit.path.id);
    // Puts a new array in place of the old one, so a reference to the former list goes stale.
    visit.company.repositories = visit.company.repositories.filter((one) => one !== repository);
    tell(visit, 'removed', repository);
  },

  'POST /repositories/{id}/sync': (visit) => {
    const repository = repositoryOf(visit, visit.path.id);
    if (repository.state !== 'following') throw new HubError(409, 'not_following', 'This repository lives here.');
    // Just the time moves on; files, branches and commits stay as they are.
    repository.synced_at = visit.hub.now().toISOString();
    tell(visit, 'updated', repository);
    return shown(visit, repository);
  },

  'POST /repositories/{id}/move-issues': (visit) => {
    const repository = repositoryOf(visit, visit.path.id);
    // Issues that came from GitHub, in any project using this repository, become editable here and
    // lose their link to GitHub.
    for (const issue of visit.company.issues) {
      if (issue.github && repository.project_ids.includes(issue.project_id))
        Object.assign(issue, { read_only: false, github: undefined });
    }
    tell(visit, 'updated', repository);
  },

  'GET /repositories/{id}/branches': (visit) => ({
    branches: repositoryOf(visit, visit.path.id).branches.map((name) => ({ name })),
  }),

  'GET /repositories/{id}/tree': (visit) => {
    const { files } = copyAt(visit, visit.path.id, visit.query.get('ref'));
    const entries = entriesOf(files, visit.query.get('path') ?? '');
    // Folders exist only through the files in them, so an empty list means that no path runs
    // through the folder. The root of a repository without files is answered the same way.
    if (entries.length === 0) throw new HubError(404, 'not_found', 'There is no such folder.');
    return { entries };
  },

  'GET /repositories/{id}/file': (visit) => {
    const { files } = copyAt(visit, visit.path.id, visit.query.get('ref'));
    const text = files[visit.query.get('path') ?? ''];
    // Undefined means that the path is unknown, while null marks a binary file, which exists and
    // must not end up here.
    if (text === undefined) throw new HubError(404, 'not_found', 'There is no such file.');
    // Text over the limit is left out and flagged, so the reader can tell it from a binary file;
    // exactly 400,000 still goes through.
    const too_large = text !== null && text.length > LONGEST_TEXT;
    return { text: too_large ? undefined : (text ?? undefined), binary: text === null, too_large };
  },

  'GET /repositories/{id}/commits': (visit) => {
    const { query } = visit;
    const { commits } = copyAt(visit, visit.path.id, query.get('ref'));
    const text = (query.get('q') ?? '').toLowerCase();
    const author = query.get('author') ?? '';
    // The title is searched without regard to case, the author's name with it. An empty filter
    // matches every commit.
    const found = commits.filter((one) => one.title.toLowerCase().includes(text) && one.author_name.includes(author));
    // Pages count from 1: page 2 ends at 40 and shows entries 20 to 39. With exactly 40 found
    // there is no more; with 41 there is.
    const end = Number(query.get('page') ?? 1) * PAGE;
    return { commits: found.slice(end - PAGE, end), more: found.length > end };
  },

  'GET /projects/{id}/repositories': (visit) => {
    const project = openProject(visit, visit.path.id);
    const used = visit.company.repositories.filter(({ project_ids }) => project_ids.includes(project.id));
    return { repositories: used.map((one) => shown(visit, one, project)) };
  },

  'POST /projects/{id}/repositories': (visit) => {
    requireTexts(visit.body, 'source_url');
    return follow(visit, visit.body.source_url);
  },

  'POST /projects/{id}/repositories/github': (visit) => {
    requireTexts(visit.body, 'full_name');
    // Looks the name up in the company's own list, so only a repository that is listed there can
    // be followed this way.
    const { full_name } = find(
      visit.company.githubRepositories,
      (one) => one.full_name === visit.body.full_name,
      'repository',
    );
    return follow(visit, `https://github.com/${full_name}`, { full_name });
  },

  'PUT /projects/{id}/repositories/{repository_id}': (visit) => {
    const repository = repositoryOf(visit, visit.path.repository_id);
    // The set makes linking the same project twice harmless.
    repository.project_ids = [...new Set([...repository.project_ids, openProject(visit, visit.path.id).id])];
    tell(visit, 'updated', repository);
  },

  'PATCH /projects/{id}/repositories/{repository_id}': (visit) => {
    requireTexts(visit.body, 'base_branch');
    const repository = repositoryOf(visit, visit.path.repository_id);
    // The branch must already be in the copy, so a repository without branches can't be given a
    // base branch.
    const branch = find(repository.branches, (one) => one === visit.body.base_branch, 'branch');
    // The key has to be built just as in the function that shows a repository, or the choice would
    // never be found again.
    visit.company.baseBranches[`${openProject(visit, visit.path.id).id}/${repository.id}`] = branch;
    tell(visit, 'updated', repository);
  },

  'DELETE /projects/{id}/repositories/{repository_id}': (visit) => {
    const repository = repositoryOf(visit, visit.path.repository_id);
    // Only the link goes; the repository stays with the company, even when no project uses it any
    // more.
    repository.project_ids = repository.project_ids.filter((id) => id !== visit.path.id);
    tell(visit, 'updated', repository);
  },

  'GET /github': ({ company }) => ({ accounts: company.githubAccounts }),
  'GET /github/repositories': ({ company }) => ({ repositories: company.githubRepositories }),

  'POST /github/connect/accounts/{installation_id}': ({ company, path: { installation_id } }) => {
    company.githubAccounts.push({ installation_id, login: 'mara-lindqvist' });
  },

  'DELETE /github/installations/{installation_id}': ({ company, path }) => {
    // Found first so that an unknown id is refused instead of quietly removing nothing.
    const account = find(company.githubAccounts, (one) => one.installation_id === path.installation_id, 'account');
    company.githubAccounts = company.githubAccounts.filter((one) => one !== account);
  },
};
