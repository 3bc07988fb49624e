// The states of sessions, issues and pull requests in words.
const NAMES = new Map([
  ['starting', 'Starting'],
  ['working', 'Working'],
  ['waiting', 'Waiting for you'],
  ['idle', 'Idle'],
  ['failed', 'Failed'],
  ['offline', 'Device offline'],
  ['archived', 'Archived'],

  ['todo', 'To do'],
  ['in_progress', 'In progress'],
  ['in_review', 'In review'],
  ['done', 'Done'],
  ['cancelled', 'Cancelled'],

  ['open', 'Open'],
  ['merged', 'Merged'],
  ['closed', 'Closed'],
]);

/** One that the app does not know stays as it is. */
export const stateName = (state = '') => NAMES.get(state) ?? state;
