// Every route in the browser, on a narrow phone: with a healthy hub, and with one that fails and recovers.
import type { Page } from '@playwright/test';
import axe from 'axe-core';

import { ADDRESSES } from '../local-hub/sample/addresses';
import { openAndRest } from './phone';
import { expect, test } from './test';

const WIDTH = 360;
const HEIGHT = 800;
const GROUP = 8;
/** How the hub answers while it fails. At other times it never does. */
const BAD_DAY = 429;

/** Routes that read nothing, or that do without what they read. */
const QUIET = ['/usage', '/nowhere', '/kit', '/approve', '/calendar/time-off'];

/** A failed call is found in another way, and the kit's mail is meant to meet these walls. */
const EXPECTED = /Failed to load|Blocked script execution in 'about:srcdoc'|pictures\.example.* violates/;

test.use({ viewport: { width: WIDTH, height: HEIGHT } });

const all = Object.values(ADDRESSES).flat();
const groups = Array.from({ length: Math.ceil(all.length / GROUP) }, (_, at) =>
  all.slice(at * GROUP, (at + 1) * GROUP),
);

async function open(page: Page, address: string) {
  await openAndRest(page, address);
  // The kit shows what loading looks like.
  if (address !== '/kit')
    await expect.soft(page.getByLabel('Loading', { exact: true }), `${address} loads for ever`).toHaveCount(0);
  await expect.soft(page.getByTestId('not-shown'), `${address} fails to draw`).toHaveCount(0);
}

/** What a screen says, or as much of it as fits into a window. Ages and amounts go on while a test looks. */
const words = (page: Page, height?: number) =>
  page.evaluate((bottom) => {
    const fits = ({ top }: DOMRect) => bottom === undefined || (top >= 0 && top < bottom);
    return [...document.querySelectorAll('#root [dir="auto"]')]
      .filter((text) => fits(text.getBoundingClientRect()))
      .map((text) => (text.textContent ?? '').replace(/under a minute|\d+(\.\d+)?( minutes?| [KMGT]?B\b)?/g, '#'));
  }, height);

/** It marks what nobody has read yet, and goes with the first look. */
const FIRST_LOOK = /^(New|# new messages?)$/i;

/** The texts and keys that reach over the window's edge, outside anything that scrolls or cuts them sideways. */
const overTheEdge = (page: Page) =>
  page.evaluate((width) => {
    function isHeld(element: Element | null): boolean {
      if (!element) return false;
      const { overflowX } = getComputedStyle(element);
      const cuts = overflowX === 'hidden' && element.getBoundingClientRect().width < width;
      return cuts || overflowX === 'auto' || isHeld(element.parentElement);
    }
    return [...document.querySelectorAll('#root :is([dir="auto"], button, input, textarea)')]
      .filter((element) => element.getBoundingClientRect().right > width + 1 && !isHeld(element.parentElement))
      .map((element) => `over the edge: ${element.ariaLabel ?? element.textContent?.slice(0, 40)}`);
  }, WIDTH);

async function barriers(page: Page) {
  await page.evaluate(axe.source);
  const { violations } = await page.evaluate(() =>
    (window as unknown as { axe: typeof axe }).axe.run({
      iframes: false,
      resultTypes: ['violations'],
      rules: {
        // The contrast of colours has tests of its own.
        'color-contrast': { enabled: false },
        // A phone scrolls without a keyboard.
        'scrollable-region-focusable': { enabled: false },
        // A row's label sums up what it shows, and does not repeat every word of it.
        'label-content-name-mismatch': { enabled: false },
      },
    }),
  );
  return violations
    .filter(({ impact }) => impact === 'serious' || impact === 'critical')
    .map(({ id, nodes }) => `${id}: ${nodes[0]?.html.replace(/ (class|style)="[^"]*"/g, '').slice(0, 200)}`);
}

for (const addresses of groups) {
  const name = `${addresses[0]} to ${addresses.at(-1)}`;

  test(`${name} are sound, tell that the hub fails, and are whole after one tap once it is well`, async ({
    openAs,
    served,
  }) => {
    const { faults } = served.hub;
    const page = await openAs('p-mara', 'about:blank');
    const told = page.getByText('The hub has a bad day.');
    const again = page.getByTestId('try-again');
    let heard: string[] = [];
    page.on('pageerror', (error) => heard.push(error.message));
    page.on('console', (message) => {
      if (message.type() === 'error' && !EXPECTED.test(message.text())) heard.push(message.text());
    });
    page.on('response', (answer) => {
      // A 404 is how the hub says that it has no release, or a project no Chief.
      if (answer.status() >= 400 && answer.status() !== BAD_DAY && !/\/releases\/|\/chief\/chat$/.test(answer.url()))
        heard.push(`refused: ${answer.url()}`);
    });
    for (const address of addresses) {
      faults.clear();
      heard = [];
      await open(page, address);
      expect.soft([...(await overTheEdge(page)), ...(await barriers(page)), ...heard], address).toEqual([]);
      // Which rows a long list draws outside the window is a matter of chance.
      const whole = await words(page, HEIGHT);
      // A refusal is not tried again, so each screen shows its failure at once.
      faults.on('GET', { status: BAD_DAY });
      await open(page, address);
      if (QUIET.includes(address)) continue;
      await expect.soft(told.first(), address).toBeVisible();
      faults.clear();
      if (await again.first().isVisible()) await again.first().click();
      const missing = async () => {
        const back = await words(page);
        return whole.filter((text) => !FIRST_LOOK.test(text) && !back.includes(text));
      };
      await expect.soft.poll(missing, `${address} stays as it failed`).toEqual([]);
      await expect.soft(told, address).toHaveCount(0);
    }
  });
}
