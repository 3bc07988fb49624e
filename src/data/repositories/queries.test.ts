/*
 * Fetches folders, files, commits and branches from the test hub through the same queries that the
 * app exports, and checks the unpacked answers. The tests share one client and so one cache.
 */
import { InfiniteQueryObserver } from '@tanstack/react-query';
import { testPhone } from 'local-hub/testing/phone';

import { repositoriesQuery, repositoryFileQuery, repositoryQuery, repositoryTreeQuery } from './queries';
import { repositoryBranchesQuery, repositoryCommitsQuery } from './manage/queries';

const { client } = testPhone();

const REPOSITORY = 'gauge-firmware';
/**
 * The repository and the branch are fixed, so a test names only the path. fetchQuery gives the
 * data or throws, with no component mounted.
 */
const tree = (path: string) => client.fetchQuery(repositoryTreeQuery(REPOSITORY, 'main', path));
const file = (path: string) => client.fetchQuery(repositoryFileQuery(REPOSITORY, 'main', path));

test('folders and files of a branch', async () => {
  const top = await tree('');
  expect(top).toContainEqual({ name: 'src', type: 'dir' });
  expect(top).toContainEqual({ name: 'README.md', type: 'file' });
  // Entries carry bare names, "ring.c" and not "src/store/ring.c", so a caller has to join the
  // folder on.
  expect((await tree('src/store')).map(({ name }) => name)).toEqual(['ring.c']);
  await expect(file('src/store/ring.c')).resolves.toMatchObject({
    binary: false,
    text: expect.stringContaining('flush'),
  });
  // toEqual, unlike toMatchObject above, also shows that no text comes with a binary or oversized
  // file.
  await expect(file('docs/wiring.png')).resolves.toEqual({ binary: true, too_large: false });
  await expect(file('data/readings.csv')).resolves.toEqual({ binary: false, too_large: true });
});

test('commits come page by page, until there are no more', async () => {
  // An observer pages without a component. While nothing is cached, the first fetchNextPage loads
  // the first page.
  const observer = new InfiniteQueryObserver(client, repositoryCommitsQuery(REPOSITORY, 'main'));
  let result = await observer.fetchNextPage();
  // hasNextPage has to be read from each new result; the old one would never end the loop.
  while (result.hasNextPage) result = await observer.fetchNextPage();
  const commits = result.data!.pages.flatMap((page) => page.commits);
  // More than two pages show that the loop really went on, and as many different shas as commits
  // show that no page repeats another's.
  expect(result.data!.pages.length).toBeGreaterThan(2);
  expect(new Set(commits.map(({ sha }) => sha)).size).toBe(commits.length);
  observer.destroy();
});

test('a project names the branch that its work starts from', async () => {
  // Neither list depends on the other, so both are asked for at once.
  const [company, project] = await Promise.all([
    client.fetchQuery(repositoriesQuery()),
    client.fetchQuery(repositoriesQuery('harbour')),
  ]);
  const web = project.find(({ id }) => id === 'harbour-web');
  expect(web).toMatchObject({ base_branch: 'release/4.1' });
  expect(company.length).toBeGreaterThan(project.length);
  // The base branch belongs to a repository within a project, so the repository asked for on its
  // own has none.
  await expect(client.fetchQuery(repositoryQuery('harbour-web'))).resolves.not.toHaveProperty('base_branch');
  await expect(client.fetchQuery(repositoryBranchesQuery('harbour-web'))).resolves.toContainEqual({
    name: web?.base_branch,
  });
});
