// What the tests of projects and issues share.
import type { Page } from '@playwright/test';

import type { ServedHub } from './phone';
import { placeOf } from './phone';
import { expect } from './test';

export const issueOf = (served: ServedHub, id: string) => placeOf(served).company.issues.find((one) => one.id === id)!;

/** Changes an issue on the hub, as somebody else would. */
export function changeIssue(served: ServedHub, id: string, changes: Partial<ReturnType<typeof issueOf>>) {
  const { hub, company } = placeOf(served);
  const { project_id } = Object.assign(issueOf(served, id), changes);
  hub.announce(company, { type: 'issue.updated', project_id, data: { id } });
}

/** Opens a sheet with the key of that test id, picks, and waits until the sheet has gone. */
export async function pick(page: Page, key: string, ...options: string[]) {
  await page.getByTestId(key).filter({ visible: true }).click();
  for (const option of options) await page.getByTestId(`pick-${option}`).click();
  if (key === 'field-labels') await page.getByTestId('picker-done').click();
  await expect(page.getByTestId('sheet-scrim')).toHaveCount(0);
}

/** The rest of the test ids that begin so, from the top down. A list uses its rows again, in any order. */
export const rowsOf = (page: Page, list: string, start: string) =>
  page
    .getByTestId(list)
    .locator(`[role=button][data-testid^=${start}]`)
    .filter({ visible: true })
    .evaluateAll(
      (rows, length) =>
        rows
          .sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
          .map((row) => row.getAttribute('data-testid')!.slice(length)),
      start.length,
    );
