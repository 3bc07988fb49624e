/*
 * Pins the steps around newest version 11: an unlisted version has no neighbours, and without a
 * list the numbers 1 to 11 count.
 */
import { versionStep } from './version-step';

const listed = [10, 1, 3].map((version) => ({ version }));

test.each([
  [listed, undefined, { shown: 11, earlier: 10, latest: true }],
  [listed, 3, { shown: 3, earlier: 1, later: 10, latest: false }],
  [listed, 2, { shown: 2, latest: false }],
  [undefined, 1, { shown: 1, later: 2, latest: false }],
])('of %j and the newest, 11, version %s is viewed', (versions, viewed, step) => {
  expect(versionStep(versions, 11, viewed)).toEqual(step);
});
