/*
 * Lays each exported starter over an empty draft and expects an enabled automation with its name
 * and either a prompt or figures.
 */
import { emptyDraft, inputOf } from './automation-draft';
import * as starters from './starters';

test.each(
  Object.values(starters)
    .flat()
    .map((starter) => [starter.title, starter.draft]),
)('"%s" makes an automation', (_title, draft) => {
  const input = inputOf({ ...emptyDraft(), ...draft }, 'p', true);
  expect(input).toMatchObject({ name: draft.name, enabled: true });
  expect(input.prompt || input.digest?.figures.length).toBeTruthy();
});
