/*
 * Checks which request each query and change sends to the hub, what the caller gets back and which
 * cached queries go stale. The tables name the expected request next to the hook or query that
 * should send it. catchCalls answers in place of the local hub and records what was sent, while
 * staleKeys reads the outcome from the cache. All tests share one client, so the table of changes
 * empties and refills the cache before each row.
 */
import { testPhone } from 'local-hub/testing/phone';
import { testScreen } from 'local-hub/testing/screen';
import { catchCalls, staleKeys } from 'local-hub/testing/caught-calls';

import { customAgentQuery } from '../queries';
import {
  projectSkillQuery,
  skillDraftQuery,
  skillDraftsQuery,
  useAddMachineSkill,
  useAddProjectSkill,
  useDiscardSkillDraft,
  useRemoveMachineSkill,
  useRemoveProjectSkill,
  useSaveSkillDraft,
  useStartSkillHelper,
  useTrySkillDraft,
  useUpdateProjectSkill,
  useUpdateSkillDraft,
} from '../skills/manage/skills';
import { inputOf } from './agent-draft';
import {
  useAddAgentMemory,
  useAddAgentSkill,
  useCreateCustomAgent,
  useFireCustomAgent,
  useForgetAgentMemory,
  useRestoreCustomAgent,
  useRetireCustomAgent,
  useSaveHeartbeat,
  useUpdateCustomAgent,
} from './changes';
import { agentSubscriptionsQuery, allCustomAgentsQuery, customAgentChatsQuery } from './queries';
import type { AgentInput, HeartbeatInput } from './records';

const phone = testPhone();
const { client } = phone;
const { change } = testScreen(phone);

// Runs the same change twice: once against the local hub, where reading the skill fails, and once
// with a caught answer, where the agent is saved.
test('an agent gets a project’s skill in place of its own with that name', async () => {
  const quill = await client.fetchQuery(customAgentQuery('agent-quill'));
  const skill = { projectId: 'manuals', projectKey: 'MAN', name: 'write-release-notes' };
  // The local hub knows no single skill.
  const { error, asked } = await change(() => useAddAgentSkill(quill), skill);
  expect(error).toMatchObject({ status: 404 });
  // The failed read ends the change, so no PUT follows and the agent keeps its skills.
  expect(asked).toEqual(['GET /projects/manuals/skills/write-release-notes']);

  // This one answer serves both requests. Its `source` is empty, which makes the change fall back
  // to the key of the project.
  const sent = catchCalls({ description: 'New', source: '', contents: ['file'] });
  await change(() => useAddAgentSkill(quill), skill);
  // The first call sent is the read of the skill, so the save is the second. The agent's own skill
  // of that name is gone, the other one stays in front, and the copy comes last with `contents`
  // sent as `files`.
  expect(sent[1]).toEqual({
    request: 'PUT /custom-agents/agent-quill',
    body: {
      ...inputOf(quill),
      skills: [
        quill.skills.find(({ name }) => name === 'certificate-check'),
        { name: 'write-release-notes', description: 'New', source: 'MAN', files: ['file'] },
      ],
    },
  });
});

/**
 * One answer fits every request: a list query takes out the field it is named for, a single record
 * gets the whole object. The ids differ, so a query that takes the wrong list fails.
 */
const answer = {
  id: 'x',
  agents: [{ id: 'agents' }],
  subscriptions: [{ id: 'subscriptions' }],
  chats: [{ id: 'chats' }],
  drafts: [{ id: 'drafts' }],
};

test.each<[string, object, unknown]>([
  ['GET /custom-agents?retired=true', allCustomAgentsQuery, answer.agents],
  ['GET /custom-agents/subscriptions', agentSubscriptionsQuery, answer.subscriptions],
  ['GET /custom-agents/a/chats', customAgentChatsQuery('a'), answer.chats],
  ['GET /projects/p/skills/s', projectSkillQuery('p', 's'), answer],
  ['GET /projects/p/skill-drafts', skillDraftsQuery('p'), answer.drafts],
  ['GET /skill-drafts/d', skillDraftQuery('d'), answer],
])('%s', async (request, query, data) => {
  const sent = catchCalls(answer);
  await expect(client.fetchQuery(query as typeof allCustomAgentsQuery)).resolves.toMatchObject(data as object);
  // The exact comparison also fails when a query sends a second request or a body.
  expect(sent).toEqual([{ request }]);
});

/**
 * Not a complete agent, hence the cast. The rows only check that a body arrives as it was given.
 */
const body = { name: 'New' };
const agent = body as AgentInput;
/**
 * First parts of the cache keys that go stale after a change to an agent.
 */
const AGENTS = ['custom-agents', 'members'];

// Each row holds the request, its body, the change and the keys that go stale. Some hooks wrap a
// bare value: "Al" is sent as a `name` and 1 as `files`. An empty last column means that none of
// the keys filled in below is touched. The memories have a key that isn't among them, so the next
// test looks at that one.
test.each([
  ['POST /custom-agents', body, () => change(useCreateCustomAgent, agent), AGENTS],
  ['PUT /custom-agents/a', body, () => change(() => useUpdateCustomAgent('a'), agent), AGENTS],
  ['DELETE /custom-agents/a', undefined, () => change(() => useRetireCustomAgent('a'), undefined), AGENTS],
  ['POST /custom-agents/a/restore', undefined, () => change(() => useRestoreCustomAgent('a'), undefined), AGENTS],
  ['POST /custom-agents/a/fire', { name: 'Al' }, () => change(() => useFireCustomAgent('a'), 'Al'), AGENTS],
  [
    'PUT /custom-agents/a/heartbeat',
    { enabled: false },
    () => change(() => useSaveHeartbeat('a'), { enabled: false } as HeartbeatInput),
    AGENTS,
  ],
  ['POST /custom-agents/a/memories', body, () => change(() => useAddAgentMemory('a'), body), []],
  ['DELETE /custom-agents/a/memories/m', undefined, () => change(() => useForgetAgentMemory('a'), 'm'), []],
  ['POST /projects/p/skills', body, () => change(() => useAddProjectSkill('p'), body), ['project-skills']],
  ['DELETE /projects/p/skills/s', undefined, () => change(() => useRemoveProjectSkill('p'), 's'), ['project-skills']],
  [
    'PUT /projects/p/skills/s',
    { files: 1 },
    () => change(() => useUpdateProjectSkill('p', 's'), 1),
    ['project-skills'],
  ],
  ['POST /machines/m/skills', body, () => change(() => useAddMachineSkill('m'), body), ['machine-skills']],
  [
    'DELETE /machines/m/skills/s?account=.w',
    undefined,
    () => change(() => useRemoveMachineSkill('m', '.w'), 's'),
    ['machine-skills'],
  ],
  ['POST /projects/p/skills/helper', body, () => change(() => useStartSkillHelper('p'), body), ['threads', 'threads']],
  ['PUT /skill-drafts/d', body, () => change(() => useUpdateSkillDraft('d'), body), []],
  [
    'POST /skill-drafts/d/save',
    { replace: true },
    () => change(() => useSaveSkillDraft('d', 'p'), true),
    ['project-skills', 'skill-draft', 'skill-drafts'],
  ],
  [
    'DELETE /skill-drafts/d',
    undefined,
    () => change(() => useDiscardSkillDraft('d', 'p'), undefined),
    ['skill-drafts'],
  ],
  ['POST /skill-drafts/d/trials', body, () => change(() => useTrySkillDraft('d'), body), ['threads']],
])('%s', async (request, sentBody, make, stale) => {
  // Keys left by the row before would otherwise show up among the stale ones.
  client.clear();
  const keys = [
    ['custom-agents'],
    ['members'],
    ['project-skills', 'p'],
    ['machine-skills', 'm', ''],
    ['skill-draft', 'd'],
    ['skill-drafts', 'p'],
    ['threads'],
  ];
  // Only a query that is in the cache can be marked stale, so every key that a change might touch
  // has to be there first.
  for (const key of keys) client.setQueryData(key, true);
  const sent = catchCalls(answer);
  await make();
  expect(sent).toEqual([{ request, body: sentBody }]);
  // The whole list is compared, so a change that makes too much stale fails just like one that
  // makes too little stale.
  expect(staleKeys(client)).toEqual(stale);
});

test('a memory makes only the agent’s memories stale, a changed draft and skill are there at once', async () => {
  // Both keys begin with the same part. Invalidating by that part alone would reach the second one
  // too, which the check for false below rules out.
  client.setQueryData(['custom-agents', 'memories', 'a'], []);
  client.setQueryData(['custom-agents', 'one', 'a'], {});
  catchCalls(answer);
  await change(() => useForgetAgentMemory('a'), 'm');
  await change(() => useUpdateSkillDraft('d'), body);
  await change(() => useUpdateProjectSkill('p', 's'), 1);
  expect(client.getQueryState(['custom-agents', 'memories', 'a'])?.isInvalidated).toBe(true);
  expect(client.getQueryState(['custom-agents', 'one', 'a'])?.isInvalidated).toBe(false);
  // No query fetched these two. The changes themselves put their answer under the key, so a screen
  // shows it without asking the hub again.
  expect(client.getQueryData(['skill-draft', 'd'])).toMatchObject(answer);
  expect(client.getQueryData(['project-skill', 'p', 's'])).toMatchObject(answer);
});

// The hub answers with an object that holds the list, and both hooks hand on the list alone.
test('adding a skill gives the skills that there are now', async () => {
  catchCalls({ skills: [body] });
  expect(await change(() => useAddProjectSkill('p'), body)).toMatchObject({ answer: [body] });
  expect(await change(() => useAddMachineSkill('m'), body)).toMatchObject({ answer: [body] });
});
