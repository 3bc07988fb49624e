import { createHub } from 'local-hub/create-hub';

import { assistChoice, rememberedAssist } from './assist-choice';

const machines = createHub().companies[0]!.machines.map((machine) => ({
  ...machine,
  mine: machine.ownerId === 'p-mara',
}));
const on = (machineId: string, model = '') => ({
  machineId,
  provider: 'claude',
  account: '.claude',
  model,
  effort: '',
});

test.each([
  ['the chosen one', on('m-mara-laptop'), on('m-mara-desk', 'haiku'), on('m-mara-desk', 'haiku')],
  ['the remembered one over another person’s', on('m-mara-desk', 'opus'), on('m-jonas'), on('m-mara-desk', 'opus')],
  ['an own one that is online', on('m-bench'), undefined, on('m-mara-laptop')],
])('the assistant’s device is %s', (_name, remembered, chosen, choice) => {
  expect(assistChoice(machines.toReversed(), undefined, remembered, chosen)).toEqual(choice);
});

test.each([
  ['{', undefined],
  ['{"machineId":7,"provider":"claude"}', undefined],
  ['{"machineId":"m","provider":"codex"}', undefined],
  ['{"machineId":"m","provider":"claude","account":".claude","model":7}', on('m')],
])('the kept choice %s', (kept, choice) => {
  expect(rememberedAssist({ getItem: () => kept, setItem() {} })).toEqual(choice);
});
