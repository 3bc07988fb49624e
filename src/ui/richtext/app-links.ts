// Links to pages of the hub's own web client, and the screens of the app that show the same.

interface ProjectKey {
  id: string;
  key: string;
}

// These are maps, not objects, so that a link to a page named "constructor" finds nothing.
const PAGES = new Map([
  ['agents', '/agents'],
  ['inbox', '/inbox'],
  ['projects', '/work'],
  ['about', '/about'],
  ['get-started', '/getting-started'],
  ['usage', '/usage'],
  ['vault', '/vault'],
]);
const SETTINGS = new Map([
  ['preferences', '/preferences'],
  ['usage', '/usage'],
  ['plan', '/plan'],
  ['account', '/account'],
  ['machines', '/vitals'],
]);
const RECORDS = new Map([
  ['sessions', '/session/'],
  ['threads', '/session/'],
  ['chat', '/chat/'],
  ['agents', '/agents/'],
]);

const linkTo = (hub: string, path: string) => hub.replace(/\/+$/, '') + path;

/** The section of a project that a link to it opens. */
const DEFAULT_SECTION = 'sessions';

/** What "Copy link" gives for a project. */
export const projectLink = (hub: string, key: string) => linkTo(hub, `/p/${key}/${DEFAULT_SECTION}`);

/** What "Copy link" gives for a session, which may belong to no project. */
export const sessionLink = (hub: string, { id }: { id: string }, projectKey: string | undefined) =>
  linkTo(hub, projectKey ? `/p/${projectKey}/sessions/${id}` : `/threads/${id}`);

/** The app's route for a link, or null when it leads elsewhere or the app has no screen for it. */
export function orvaneRoute(href: string, hub: string, projects: readonly ProjectKey[] = []): string | null {
  const path = ownPath(href, hub);
  return path === null ? null : pageRoute(path, projects);
}

/** The same for a path on the hub, as its notices have it. */
export function pageRoute(path: string, projects: readonly ProjectKey[] = []): string | null {
  const [page = ''] = path.split(/[?#]/, 1);
  const [area = '', id, ...rest] = page.split('/').filter(Boolean);
  if (id === undefined) return PAGES.get(area) ?? null;
  if (area === 'settings') return settingsRoute(id, rest);
  if (area === 'p') return projectRoute(id, rest, projects);
  const record = RECORDS.get(area);
  return record === undefined ? null : record + encodeURIComponent(id);
}

function settingsRoute(page: string, [machine, part, ...more]: string[]): string | null {
  if (machine === undefined || page !== 'machines') return SETTINGS.get(page) ?? null;
  return part === 'vitals' && more.length === 0 ? `/vitals/${machine}` : null;
}

function projectRoute(key: string, [area, segment]: string[], projects: readonly ProjectKey[]): string | null {
  // The id stays encoded as in the link. One that was encoded there for its own sake is encoded once more.
  const id = segment === undefined ? null : encodeURIComponent(segment);
  if (id !== null && area === 'sessions') return `/session/${id}`;
  if (id !== null && area === 'designs') return `/design/${id}`;
  const project = projectWithKey(key, projects);
  if (project === undefined) return null;
  const projectId = encodeURIComponent(project.id);
  switch (area) {
    case undefined:
      return `/project/${projectId}`;
    case 'issues':
      return id === null ? `/project/${projectId}` : `/issue/${projectId}/${id}`;
    case 'milestones':
      return id === null ? `/project/${projectId}/milestones` : `/milestone/${projectId}/${id}`;
    case 'pulls':
    case 'designs':
      return `/project/${projectId}/${area}`;
    case 'chief':
      return `/chief/${projectId}`;
    default:
      return null;
  }
}

function projectWithKey(segment: string, projects: readonly ProjectKey[]): ProjectKey | undefined {
  try {
    const key = decodeURIComponent(segment).toUpperCase();
    return projects.find((project) => project.key.toUpperCase() === key);
  } catch {
    return undefined;
  }
}

/** The path, query and fragment of a link to the hub's own web client, or null for any other link. */
export function ownPath(href: string, hub: string): string | null {
  let link: URL;
  let own: URL;
  try {
    link = new URL(href);
    own = new URL(hub);
  } catch {
    return null;
  }
  // The hub at "app.example.com" is also known by "example.com".
  const hosts = [own.hostname, own.hostname.replace(/^app\./, '')];
  if (link.protocol !== own.protocol || link.port !== own.port || !hosts.includes(link.hostname)) return null;
  const path = link.pathname + link.search + link.hash;
  return path.startsWith('//') ? null : path;
}
