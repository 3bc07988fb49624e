/*
 * Checks which first steps a company has done, which are left and which are optional, and then how
 * the card shows that. `found` rewrites one company of the shared hub to the state a test needs,
 * and `firstSteps` reads the lists through the real hook and queries. Since the cache outlives a
 * single reading, it has to be cleared before the company or the role is read anew.
 */
import { useQuery } from '@tanstack/react-query';
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { testPhone } from 'local-hub/testing/phone';

import { meQuery } from '@/core/hub/people/queries';
import type { FirstStep } from '@/data/first-steps/steps';
import { useFirstSteps } from '@/data/first-steps/use-first-steps';

import { GettingStartedCard } from './getting-started-card';

const { hub, client, session, wrapper } = testPhone('p-jonas');
hub.switchCompany(session, 'lantern');
const company = hub.companies.find(({ id }) => id === 'lantern')!;
/**
 * These are taken before any test runs. `found` puts new arrays into the company and leaves these
 * untouched, so they can be given back to it in any test.
 */
const { machines, projects, threads, members } = company;
const me = members.find(({ personId }) => personId === 'p-jonas')!;
const repositories = hub.companies.flatMap((one) => one.repositories);

/** A company in which nothing has been done yet, but for what is given. */
function found(given: Partial<typeof company> = {}) {
  const nothing = { machines: [], projects: [], repositories: [], threads: [], members: [me], autoNamed: false };
  Object.assign(company, nothing, given);
}

// The role is set on a member object that all tests share, and a fault stays on until it is
// cleared, so both have to be put back.
beforeEach(() => {
  client.clear();
  hub.faults.clear();
  me.role = 'owner';
});

/** Every query has settled, and what it brought is drawn. */
async function settled() {
  await waitFor(() => expect(client.isFetching()).toBe(0));
  await act(() => new Promise((drawn) => setTimeout(drawn, 0)));
}

const keys = (steps: FirstStep[]) => steps.map(({ key }) => key).join(' ');

/**
 * Needs an empty cache, as it first expects the hook to know nothing. The result is the finished,
 * left and optional steps in that order, each as keys joined by spaces, so '' means an empty list.
 */
async function firstSteps() {
  const { result } = renderHook(useFirstSteps, { wrapper });
  expect(result.current).toMatchObject({ steps: [], known: false });
  await settled();
  const { left, extras, finished, next, known } = result.current;
  expect(known).toBe(true);
  expect(next).toBe(left[0]);
  return [finished, left, extras].map(keys);
}

/**
 * An archived session still counts as a session done, while a computer that belongs to somebody
 * else does not count as one's own device.
 */
const archived = threads.map((thread) => ({ ...thread, state: 'archived' as const }));
const others = machines.map((machine) => ({ ...machine, ownerId: 'p-mara' }));

// In the third case, a computer of one's own and a project move "device" and "project" to the
// first list; "github session" is left, and "people" stays optional.
test.each([
  ['nothing', {}, ['', 'device project github session', 'people']],
  ['another’s computer', { machines: others }, ['', 'device project github session', 'people']],
  ['one’s own, and a project', { machines, projects }, ['device project', 'github session', 'people']],
  ['only archived sessions', { threads: archived }, ['session', 'device project github', 'people']],
  ['other people', { members }, ['people', 'device project github session', '']],
])('a company with %s', async (_name, given, lists) => {
  found(given);
  await expect(firstSteps()).resolves.toEqual(lists);
});

// A member is not offered "github" or "people". When the computers may not be read, "device" is
// dropped from all lists, yet the steps still count as known.
test('steps that the person may not take are not offered, nor are those that nobody knows about', async () => {
  found({ projects });
  me.role = 'member';
  await expect(firstSteps()).resolves.toEqual(['project', 'device session', '']);
  client.clear();
  hub.faults.on('GET /machines', { status: 403 });
  await expect(firstSteps()).resolves.toEqual(['project', 'session', '']);
  client.clear();
  me.role = 'viewer';
  await expect(firstSteps()).resolves.toEqual(['', '', '']);
});

describe('the card', () => {
  const row = () => screen.queryByTestId('open-getting-started');
  const notice = () => screen.queryByTestId('company-named-notice');
  /** Draws the card once all is known, as the first tab does. */
  async function show() {
    renderHook(() => [useFirstSteps(), useQuery(meQuery)], { wrapper });
    await settled();
    render(<GettingStartedCard />, { wrapper });
  }

  test('leads to the next step', async () => {
    // The computer makes one of five steps done, the optional one included in the five, so the
    // project comes next. Title and subtitle are read as one text without a gap.
    found({ machines, autoNamed: true });
    const push = jest.spyOn(router, 'push').mockReturnValue();
    await show();
    expect(row()).toHaveTextContent('Get started in Lantern WorksNext: Make a project · 1/5 done');
    expect(notice()).toBeOnTheScreen();
    fireEvent.press(row()!);
    expect(push).toHaveBeenCalledWith('/getting-started');
  });

  test('is gone when only the optional step is left', async () => {
    // Four steps are done and only "people" remains. It is optional, so it never becomes the next
    // step.
    found({ machines, projects, threads, repositories });
    await show();
    expect(screen.toJSON()).toBeNull();
  });

  test('offers the name to owners only', async () => {
    found({ autoNamed: true });
    me.role = 'admin';
    await show();
    expect(row()).toBeOnTheScreen();
    expect(notice()).not.toBeOnTheScreen();
  });
});
