// The company's agents, a Chief's work, and the computers: their vitals, their links and their test devices.
import { placeOf, threadOf } from './phone';
import { answer } from './taps';
import { expect, test } from './test';

test('looks at an agent, pauses and wakes it, and moves a Chief’s lanes', async ({ openAs, served }) => {
  const { company } = placeOf(served);
  const page = await openAs('p-mara', '/agents');
  await expect(page.getByText(`${company.agents.length} in the company`)).toBeVisible();
  await page.getByTestId('agent-agent-scout').click();
  await expect(page.getByTestId('agent-answers')).toContainText('Answers to');
  await page.getByTestId('segment-work').click();
  await expect(page.getByTestId('agent-session-t-tidewater-19')).toContainText('Chat · read-only');
  await page.getByTestId('segment-memory').click();
  await expect(page.getByText(company.agents[0]!.memories[0]!.title)).toBeVisible();
  await page.getByTestId('segment-heartbeat').click();

  await page.getByTestId('agent-pause').click();
  await expect(page.getByTestId('agent-status')).toHaveText('Paused');
  await expect(page.getByTestId('agent-wake')).toBeDisabled();
  await page.getByRole('button', { name: 'Let it work' }).click();
  const beats = company.agents[0]!.runs.length;
  await page.getByTestId('agent-wake').dblclick();
  await expect(page.getByText('Woken: see its heartbeat log')).toBeVisible();
  await expect(page.getByTestId(/^beat-/)).toHaveCount(beats + 1);

  await page.goto('/agents/nobody');
  await expect(page.getByTestId('agent-missing')).toBeVisible();

  await page.goto('/chief/gauge/work');
  const idle = company.chiefs[1]!.lanes.find((id) => threadOf(served, id).state === 'idle')!;
  const working = company.chiefs[1]!.lanes.find((id) => threadOf(served, id).state === 'working')!;
  await page.getByTestId(`lane-stop-${working}`).click();
  await expect.poll(() => threadOf(served, working).state).toBe('idle');
  await expect(page.getByTestId(`lane-nudge-${working}`)).toBeVisible();
  served.hub.faults.on('POST', { status: 503 });
  await page.getByTestId(`lane-nudge-${idle}`).click();
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  served.hub.faults.clear();
  const events = threadOf(served, idle).last_seq;
  await page.getByTestId(`lane-nudge-${idle}`).click();
  await expect(page.getByRole('alert')).toBeHidden();
  await expect.poll(() => threadOf(served, idle).last_seq).toBeGreaterThan(events);
});

test('shares a test device, changes and stops the share, and ends a use', async ({ openAs, served }) => {
  const { company } = placeOf(served);
  const share = () => company.deviceShares.find(({ device_id }) => device_id === 'sim-ipad');
  served.hub.faults.on('GET /machines/m-mara-laptop/devices/shares', { status: 403 });
  const page = await openAs('p-mara', '/test-devices/m-mara-laptop');
  await expect(page.getByRole('alert')).toContainText('The hub has a bad day.');
  await expect(page.getByTestId('share-emu-9')).toBeDisabled();
  served.hub.faults.clear();

  await page.getByTestId('end-watcher-sim-17-0').click();
  await answer(page, 'End');
  await expect(page.getByText('Tom Achterberg is watching')).toBeHidden();
  await expect(page.getByTestId('end-sim-17')).toBeVisible();

  const save = page.getByTestId('share-save');
  await page.getByTestId('share-sim-ipad').click();
  await expect(save).toHaveText('Pick at least one person.');
  await page.getByTestId('share-tidewater-yuki').click();
  await save.click();
  await expect(page.getByTestId('test-device-sim-ipad')).toContainText('Shared to watch');
  expect(share()).toMatchObject({ people: ['tidewater-yuki'], control: false });

  await expect(page.getByTestId('share-device')).toBeHidden();
  await page.getByTestId('share-sim-ipad').click();
  await expect(page.getByTestId('share-tidewater-yuki')).toHaveAttribute('aria-current', 'true');
  await page.getByTestId('segment-project').click();
  await page.getByTestId('share-gauge').click();
  await page.getByTestId('share-use-use').click();
  await expect(save).toBeDisabled();
  await page.getByTestId('share-use-confirm').click();
  await save.click();
  await expect(page.getByTestId('test-device-sim-ipad')).toContainText('Shared to use');
  expect(share()).toMatchObject({ project_id: 'gauge', people: [], control: true });

  await expect(page.getByTestId('share-device')).toBeHidden();
  await page.getByTestId(`stop-${share()!.id}`).click();
  await expect(page.getByTestId('share-sim-ipad')).toHaveText('Share…');
});

test('tells of the half of a link that could not be ended, and of a computer in trouble', async ({
  openAs,
  served,
}) => {
  const page = await openAs('p-mara', '/you');
  const links = page.getByTestId('device-links');
  const link = page.getByTestId('link-link-1');
  await expect(link).toContainText('↔');
  served.hub.faults.on('DELETE /device-links/link-1', { status: 503 });
  await link.click();
  await page.getByTestId('action-end-link').click();
  await expect(link).toContainText('→');
  await expect(links.getByRole('alert')).toContainText('The hub has a bad day.');

  served.hub.faults.clear();
  await link.click();
  await page.getByTestId('action-end-link').click();
  await expect(link).toBeHidden();
  await expect(links.getByRole('alert')).toBeHidden();

  await page.getByRole('button', { name: 'Device health' }).click();
  await expect(page.getByTestId('vitals')).toContainText('2 need attention');
  await expect(page.getByTestId('vitals-m-calibration')).toContainText('No vitals yet');
  await page.getByTestId('vitals-m-bench').click();
  const vitals = page.getByTestId('device-vitals');
  await expect(vitals.getByText('Disk almost full').first()).toBeVisible();
  await vitals
    .getByTestId(/^device-vitals-session-/)
    .first()
    .click();
  await expect(page).toHaveURL(/\/session\/t-tidewater-\d+$/);
});
