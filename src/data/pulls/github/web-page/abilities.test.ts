/*
 * Checks that the app's missing permissions come before the company's, and that two empty lists
 * give 'done'.
 */
import { nextStep } from './abilities';

test.each([
  [['contents'], ['contents'], 'app'],
  [[], ['contents'], 'installation'],
  [[], [], 'done'],
])(
  'with an app that lacks %j and a company that lacks %j the next step is: %s',
  (app_lacks, installation_lacks, step) => expect(nextStep({ app_lacks, installation_lacks })).toBe(step),
);
