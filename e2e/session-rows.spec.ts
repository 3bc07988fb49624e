// What a session's log shows, and the cards through which its agent asks.
import type { Page } from '@playwright/test';

import { tellOutcome } from '../local-hub/agent/scenes';
import { ASIDES } from '../local-hub/sample/session-asides';
import { log } from '../local-hub/session-log';
import { call, say } from '../local-hub/turns';
import { KIND } from '@/core/session/log/log-event';
import { holdCall } from './hold';
import { placeOf, threadOf } from './phone';
import { send } from './session-page';
import { expect, test } from './test';

/** As high as the whole log, which draws only what is near its window. */
const TALL = { width: 390, height: 6500 };

/** It has had one turn, and has a pull request on GitHub. */
const SHORT = 't-tidewater-23';

const logOf = (page: Page) => page.getByTestId('conversation');

test('every kind of row says what happened, and opens what it stands for', async ({ openAs, served }) => {
  const page = await openAs('p-mara', `/session/${SHORT}`);
  await page.setViewportSize(TALL);
  await send(page, 'Make a plan.');
  await page.getByTestId('permission-allow').click();
  await expect(logOf(page)).toContainText('You allowed ExitPlanMode');
  await page.getByLabel('Read the plan').click();
  await expect(logOf(page).getByText('Change one place and keep its interface.')).toBeVisible();
  await page.getByLabel('Show the thinking').last().click();
  await expect(logOf(page).getByText('I look at what is there before I change anything.')).toHaveCount(2);

  const asides = ASIDES.filter((beats) => beats.every(({ kind }) => kind !== KIND.rewound)).flat();
  const failing = call('long', 'Bash', { command: 'make soak' }, 'Out of memory\n'.repeat(600), false);
  const file = `${threadOf(served, SHORT).work_dir}/boot/table.c`;
  const reading = call('short', 'Read', { file_path: file }, '');
  for (const beat of [...reading, ...asides, ...failing]) log(placeOf(served), threadOf(served, SHORT), beat);
  for (const text of [
    'Plan updated · 3 of 3 done',
    'Read boot/table.c',
    'Installing packages · step 2',
    'The conversation so far went along.',
    "STATION_API_KEY given, kept as the project's secret",
    'Published the page “Levels before and after” (version 2)',
    'The request to merge tidewater/gauge-firmware#412 done',
    'The agent drafted the skill replay-a-station:',
    'Sent to Alarm for fast rising water in Den Helder',
    'Quotes 1 part of a reply',
    'Given during the turn; not known if read',
    'From Alarm for fast rising water in Den Helder',
    'From GitHub',
    'Sent by Orvane when the limit reset',
    'Continued after Orvane restarted on Mara’s MacBook Pro',
    'You answered: Metres an hour',
    'Moved to bench-server · accepted by Mara Lindqvist',
    'Let into Harbour dashboard',
    'Ran make soak · 1 failed',
  ]) {
    await expect(logOf(page)).toContainText(text);
  }
  const picture = page.getByLabel('View quay at 04:12.png');
  await expect(picture.locator('img')).not.toHaveJSProperty('naturalWidth', 0);
  await picture.click();
  await expect(page.getByAltText('Picture 1')).not.toHaveJSProperty('naturalWidth', 0);
  await page.getByTestId('picture-close').click();

  await page.getByLabel('Ran make soak. Open the details').click();
  await expect(page.getByTestId('tool-sheet')).toContainText(/Failed.*\$ make soak.*Out of memory.*longer than shown/s);
  await page.getByTestId('sheet-close').click();

  // A page is as high as it says that it is, and is fetched only once for its two places.
  const inline = page.getByTestId(/^page-view-\d+$/);
  await expect.poll(async () => (await inline.boundingBox())?.height).toBeGreaterThan(200);
  served.hub.faults.on(`GET /threads/${SHORT}/pages`, { status: 404 });
  await page.getByRole('button', { name: 'Full screen' }).click();
  const full = page.getByTestId('page-full').frameLocator('iframe').frameLocator('iframe');
  await expect(full.getByText('Bergen: 47 mm before')).toBeVisible();
  await page.getByTestId('page-close').click();

  await page.getByLabel('Open the changes').last().click();
  await expect(page).toHaveURL(`/session/${SHORT}/changes`);
});

test('an event of an unknown kind or with odd data leaves the rows around it alone', async ({ openAs, served }) => {
  const page = await openAs('p-mara', `/session/${SHORT}`);
  await page.setViewportSize(TALL);
  await expect(logOf(page)).toContainText('The chapter shows the M12 connector');
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(error.message));

  const names =
    'text tool input to state todos name title action attachments sender_id task steer answers bytes number';
  const odd = [null, 7, 'constructor', [{}], { thread_id: [] }].map((value) =>
    Object.fromEntries(names.split(' ').map((name) => [name, value])),
  );
  // Each round asks with new ids, and so makes new cards.
  const ids = (id: string) => ({ request_id: id, action_id: id, ask_id: id, consent_id: id, tool_id: id });
  const beats = odd.flatMap((data, at) =>
    ['weather_report', ...Object.values(KIND)].map((kind) => ({ kind, data: { ...data, ...ids(`odd-${at}`) } })),
  );
  for (const beat of [...beats, say('Still here.')]) log(placeOf(served), threadOf(served, SHORT), beat);

  await expect(logOf(page)).toContainText('Still here.');
  await expect(page.getByTestId(/^secret-write-/)).toHaveCount(odd.length);
  await expect(page.getByTestId('not-shown')).toHaveCount(0);
  await send(page, 'Go on.');
  await expect(page.getByLabel('Your message').last()).toHaveText('Go on.');
  expect(errors).toEqual([]);
});

interface Fiber {
  child: Fiber | null;
  sibling: Fiber | null;
  memoizedProps: { client?: Record<'getQueryCache' | 'getMutationCache', () => { getAll(): { state: object }[] }> };
  memoizedState: unknown;
}

/** Where the app holds a text: in the page, in what its views know, in its caches or on the device. */
const holdersOf = (page: Page, text: string) =>
  page.evaluate((wanted) => {
    const seen = new Set<unknown>();
    function holds(value: unknown): boolean {
      if (typeof value === 'string') return value.includes(wanted);
      if (typeof value !== 'object' || !value || value instanceof EventTarget || seen.has(value)) return false;
      seen.add(value);
      // The objects of views point to each other and to older versions, so they are looked at one by one.
      if ('memoizedProps' in value) return false;
      return Object.values(Object.getOwnPropertyDescriptors(value)).some((field) => holds(field.value));
    }
    const root = Object.entries(document.getElementById('root')!).find(([key]) => key.startsWith('__reactContainer'))!;
    const views: Fiber[] = [root[1].stateNode.current];
    for (const { child, sibling } of views) views.push(...[child, sibling].filter((view) => view !== null));
    const client = views.find(({ memoizedProps }) => memoizedProps?.client?.getQueryCache)!.memoizedProps.client!;
    const places = {
      answers: client.getQueryCache().getAll(),
      changes: client.getMutationCache().getAll(),
      views: views.flatMap(({ memoizedProps, memoizedState }) => [memoizedProps, memoizedState]),
      page: [document.body.innerHTML, ...[...document.querySelectorAll('input')].map(({ value }) => value)],
      device: [{ ...localStorage }, { ...sessionStorage }],
    };
    return Object.entries(places).flatMap(([place, values]) => (holds(values) ? place : []));
  }, text);

test('a secret outlasts a failed answer, is sent once, and is then held nowhere', async ({ openAs, served }) => {
  const SECRET = ' tide-9f3a-key ';
  const page = await openAs('p-mara', `/session/${SHORT}`);
  await send(page, 'You will need a secret and my consent.');
  await page.getByTestId(/^secret-write-/).click();
  const give = page.getByTestId(/^secret-give-/);
  await expect(give).toBeDisabled();
  await page.getByLabel('Value of STATION_API_KEY').fill(SECRET);
  await page.getByRole('switch').click();

  served.hub.faults.on('POST', { status: 503 });
  await give.click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  expect(await holdersOf(page, SECRET)).toEqual(['changes', 'views', 'page']);

  served.hub.faults.clear();
  const held = await holdCall(page, /\/secret-requests\//);
  const sent: unknown[] = [];
  page.on('request', (request) => request.url().includes('/secret-requests/') && sent.push(request.postDataJSON()));
  await give.dblclick();
  held.arrive();
  await expect(logOf(page)).toContainText("STATION_API_KEY given, kept as the project's secret");
  await page.getByRole('button', { name: "Don't" }).click();
  await expect(logOf(page)).toContainText('Not let into Calibration bench');
  await expect(logOf(page)).toContainText('All right, I leave that out.');
  expect(sent).toEqual([{ value: SECRET, to_sessions: false }]);
  await expect.poll(() => holdersOf(page, SECRET)).toEqual([]);
});

test('a merge that GitHub refuses later says so, and an accepted move takes place', async ({ openAs, served }) => {
  const page = await openAs('p-mara', `/session/${SHORT}`);
  await page.setViewportSize(TALL);
  await send(page, 'Then merge it and move over.');
  await page.getByRole('link', { name: 'manuals#58' }).click();
  await expect(page).toHaveURL(/\/pull\/.*kind=github/);
  await page.goBack();

  // The local hub has GitHub's verdict at once. A real one answers before it has.
  await page.route('**/pull-request-actions/*/answer', (route) => route.fulfill({ json: { status: 'running' } }));
  await page.getByTestId(/^pull-allow-/).click();
  await expect(logOf(page)).toContainText('The request to merge manuals#58 sending…');
  const place = placeOf(served);
  const action = place.company.githubPulls.find(({ pull_request }) => pull_request.number === 58)!.actions.at(-1)!;
  tellOutcome(place, Object.assign(action, { status: 'error', error: 'Changes were requested.' }));
  await expect(logOf(page)).toContainText('manuals#58 refused by GitHub · Changes were requested.');

  await page.getByTestId(/^move-accept-/).click();
  await expect(logOf(page)).toContainText('Moved to bench-server · accepted by Mara Lindqvist');
  await expect(page.getByLabel('Your message').last()).toHaveText('Run the long tests here.');
  await expect(page.getByTestId('move-strip')).toBeHidden();
  expect(threadOf(served, SHORT).machine_id).toBe('m-bench');
});

test('the agents panel follows a helper, and another session’s cards answer that session', async ({
  openAs,
  served,
}) => {
  const [BUSY, STARTED] = ['t-tidewater-9', 't-tidewater-10'];
  const page = await openAs('p-mara', `/session/${BUSY}`);
  await expect(page.getByTestId(/^started-/)).toContainText(/Working.*tokens/);
  await page.getByLabel('Helper compare last year’s readings, Working. Open its work').click();
  const helper = page.getByTestId('helper-chat');
  await expect(helper).toContainText(/Asked to.*I begin with the readings of last January.*Working…/s);
  await helper.getByLabel('Searched for january. Open the details').click();
  await expect(page.getByTestId('tool-sheet')).toContainText('data/2025-01.csv');
  await page.getByTestId('sheet-close').click();

  const place = placeOf(served);
  const { tool_id } = place.company.logs.get(BUSY).findLast(({ data }) => data.tool === 'Task')!.data;
  const task = { tool_id, status: 'done', summary: 'Both years agree.', tokens: 8400 };
  log(place, threadOf(served, BUSY), { kind: KIND.task, data: { task } });
  await expect(helper).toContainText(/Finished.*8.4k tokens.*Its reportBoth years agree\.$/s);

  await page.goto(`/session/${BUSY}/agents`);
  await expect(page.getByRole('heading')).toHaveText([
    'Agents',
    'This session',
    /Started this session\s+1/,
    /Working now\s+1/,
    /Earlier\s+2/,
  ]);
  await page.getByTestId(`agent-session:${STARTED}`).click();
  const data = { request_id: 'theirs', name: 'PRINTER_KEY', state: 'open' };
  log(place, threadOf(served, STARTED), { kind: KIND.secretRequest, data });
  await page.getByTestId(/^secret-decline-/).click();
  await expect(page.getByTestId('transcript')).toContainText('PRINTER_KEY declined');
  expect(place.company.logs.get(STARTED).at(-1)?.data).toMatchObject({ ...data, state: 'declined' });
  await page.getByTestId('open-session').click();
  await expect(page).toHaveURL(`/session/${STARTED}`);
});
