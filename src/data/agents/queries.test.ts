/*
 * Runs the agent and skill queries against the local hub and checks both the path asked for and
 * the data that comes back. A helper listens in on the hub during one fetch, and each row compares
 * its path and result in one go.
 */
import { testPhone } from 'local-hub/testing/phone';

import {
  customAgentDevicesQuery,
  customAgentHeartbeatQuery,
  customAgentMemoriesQuery,
  customAgentQuery,
  customAgentsQuery,
  customAgentWorkQuery,
} from './queries';
import { machineSkillsQuery, projectSkillsQuery } from './skills/queries';

const { hub, client } = testPhone();

/** Fetches a query and tells what the hub was asked. */
async function ask(query: object): Promise<[string, unknown]> {
  const asked: string[] = [];
  const { fetch } = hub;
  // Replaces the hub's own method for the time of one query and passes each request on, so the
  // answers are real.
  hub.fetch = (request) => {
    asked.push(request.url.split('/api/v1')[1]!);
    // Taken off its object, the method would lose its `this`, so the hub is given explicitly.
    return fetch.call(hub, request);
  };
  const data = await client.fetchQuery(query as typeof customAgentsQuery);
  hub.fetch = fetch;
  // Joined into one text, so a second request would add a comma and a path and fail the
  // comparison.
  return [asked.join(), data];
}

/**
 * Matches a list in which at least one entry has these fields, so the local hub may hold more
 * entries and more fields.
 */
const some = (fields: object) => expect.arrayContaining([expect.objectContaining(fields)]);

test.each([
  ['/custom-agents', customAgentsQuery, some({ id: 'agent-scout', status: 'working', can_answer: true })],
  ['/custom-agents/agent-quill', customAgentQuery('agent-quill'), expect.objectContaining({ status: 'over_budget' })],
  ['/custom-agents/agent-quill/devices', customAgentDevicesQuery('agent-quill'), some({ name: 'bench-server' })],
  ['/custom-agents/agent-quill/memories', customAgentMemoriesQuery('agent-quill'), some({ kind: 'note' })],
  [
    '/custom-agents/agent-quill/work',
    customAgentWorkQuery('agent-quill'),
    { issues: some({ ref: 'MAN-2', project_key: 'MAN' }), sessions: some({ heartbeat: false }) },
  ],
  [
    '/custom-agents/agent-scout/heartbeat',
    customAgentHeartbeatQuery('agent-scout'),
    { heartbeat: expect.objectContaining({ kind: 'interval' }), runs: some({ source: 'manual' }) },
  ],
  ['/projects/harbour/skills', projectSkillsQuery('harbour'), some({ name: 'replay-a-station' })],
  ['/machines/m-bench/skills', machineSkillsQuery('m-bench'), some({ description: 'Notes in my own words' })],
  [
    '/machines/m-bench/skills?account=.claude-private',
    machineSkillsQuery('m-bench', '.claude-private'),
    [expect.objectContaining({ name: 'second-look' })],
  ],
])('%s', async (path, query, data) => expect(await ask(query)).toEqual([path, data]));

// The hub answers 404, just as for an agent that doesn't exist.
test('an agent of another company is not there', async () =>
  await expect(client.fetchQuery(customAgentQuery('agent-lamp'))).rejects.toMatchObject({ status: 404 }));
