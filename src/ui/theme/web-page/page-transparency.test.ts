/** @jest-environment jsdom */
import { setTransparencyChoice, startTransparency, transparencyReducedNow } from './page-transparency';

test('the page shows the choice and starts with it the next time', () => {
  setTransparencyChoice('solid');
  expect(transparencyReducedNow()).toBe(true);
  const kept = { ...localStorage };
  // An unknown value counts as `system`, whose key is removed rather than written, so the storage
  // ends up empty. jsdom has no `matchMedia`, so the device asks for nothing and the glass stays
  // full.
  setTransparencyChoice('frosted');
  expect(document.documentElement.dataset).toMatchObject({ transparency: 'full', transparencyChoice: 'system' });
  expect(localStorage).toHaveLength(0);

  Object.assign(localStorage, kept);
  startTransparency();
  expect(document.documentElement.dataset).toMatchObject({ transparency: 'reduced', transparencyChoice: 'solid' });
});
