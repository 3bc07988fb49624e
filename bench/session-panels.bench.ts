// The panels of a session in a browser, at a sixth of the processor: a diff of 20,000 lines beside one of 200, and the
// search among 20,000 file names.
import type { Browser, Page } from '@playwright/test';

import { traceFrames } from '../e2e/frames';
import type { ServedHub } from '../e2e/phone';
import { placeOf, signedInPage } from '../e2e/phone';
import { copyOf } from '../local-hub/areas/working-copies';
import type { LooseFile } from '../local-hub/sample/loose-files';
import { figures, inBrowser, scrolling, slowDown } from './browser';
import { median } from './measure';

const SESSION = 't-tidewater-14';
const OPENINGS = 5;

const linesOf = (count: number) =>
  Array.from({ length: count }, (_, n) => `  table[${n}] = compensate(raw[${n}], temperature); // at ${n % 60} °C`);

const PARTS = ['sensor', 'store', 'modem', 'charts', 'alarms', 'stations', 'reports'];
const pathOf = (n: number) => `packages/${PARTS[n % 7]}/src/${PARTS[n % 5]}-${n % 97}/${PARTS[n % 6]}-reading-${n}.ts`;

/** From the press on the file until its lines are on the screen, in ms. */
const timeToOpen = (page: Page) =>
  page.getByTestId('changed-table.c').evaluate(async (row: HTMLElement) => {
    const start = performance.now();
    row.click();
    while (!document.querySelector('[data-testid=diff-lines]')) await new Promise(requestAnimationFrame);
    await new Promise((painted) => setTimeout(painted));
    return performance.now() - start;
  });

async function panels(browser: Browser, served: ServedHub) {
  const table: Record<string, object> = {};

  async function measure(name: string, panel: string, files: LooseFile[], trace: (page: Page) => Promise<object>) {
    copyOf(placeOf(served).company, SESSION).state.loose = files;
    const page = await signedInPage(browser, served);
    await page.goto(`/session/${SESSION}/${panel}`, { waitUntil: 'networkidle' });
    table[name] = await trace(page);
    await page.context().close();
  }

  for (const count of [200, 20_000]) {
    const file: LooseFile = { path: 'table.c', status: 'added', content: linesOf(count).join('\n') };
    await measure(`a diff of ${count} lines`, 'changes', [file], async (page) => {
      await slowDown(page);
      const times = [];
      for (let opening = 0; opening < OPENINGS; opening++) {
        if (opening > 0) await page.goBack();
        await page.waitForTimeout(1200);
        times.push(await timeToOpen(page));
      }
      const opens = `${median(times).toFixed(0)} ms`;
      return { opens, ...(await scrolling(page, page.getByTestId('diff-lines').locator('[tabindex="0"]'))) };
    });
  }

  const paths = Array.from({ length: 20_000 }, (_, n) => ({ path: pathOf(n), content: '' }));
  await measure('typing among 20,000 names', 'files', paths, async (page) => {
    const search = page.getByTestId('files-search');
    await search.fill('s');
    await page
      .getByTestId(/^found-/)
      .first()
      .waitFor();
    await slowDown(page);
    return figures(await traceFrames(page, () => search.pressSequentially('tore reading 1234', { delay: 200 })));
  });
  return table;
}

export default { name: 'The panels of a session in a browser', run: () => inBrowser(panels) };
