/*
 * Checks how agents are drawn, from colour and face to the full look of a member, and how people
 * and agents are ordered in a list.
 */
import { agentColor, agentFace, agentHue, agentLooks, lookOf } from './looks';
import { peopleFirst } from './people-first';
import type { CustomAgent } from './records';

// "teal" and the empty string are not among the known colours, so both fall back to "sea".
test.each([
  ['teal', 'sea'],
  ['slate', 'slate'],
  ['', 'sea'],
])('the colour "%s" is drawn as %s', (color, drawn) => expect(agentColor(color)).toBe(drawn));

// The avatar is trimmed first, so one of only spaces gives way to the initials. With no name
// either, a question mark is left.
test.each([
  [{ avatar: ' 🦊 ', name: 'Fox' }, '🦊'],
  [{ avatar: ' ', name: 'Build bot' }, 'BB'],
  [{ avatar: '', name: '' }, '?'],
])('the face of %j is %s', (agent, face) => expect(agentFace(agent)).toBe(face));

test('slate has no hue of its own', () => {
  expect(agentHue('slate', 'dark')).toBeUndefined();
  expect(agentHue('sea', 'dark')).not.toBe(agentHue('sea', 'light'));
});

test('an agent looks as the company made it, a person has no such look', () => {
  const looks = agentLooks([{ id: 'a', name: 'Scout', avatar: '🧭', color: 'lime', title: '' } as CustomAgent]);
  const member = { id: 'a', kind: 'agent', name: 'Scout' };
  expect(lookOf(member, looks)).toEqual({ face: '🧭', color: 'lime', role: 'No role given' });
  expect(lookOf({ ...member, id: 'b', name: 'Ops bot' }, looks)).toEqual({ face: 'OB', color: 'sea', role: '' });
  // The id still matches an agent's look here, but the kind is tested before the lookup, so a
  // person gets none.
  expect(lookOf({ ...member, kind: 'person' }, looks)).toBeUndefined();
  expect(agentLooks(undefined).size).toBe(0);
});

// Without a name the email stands in, which puts mia between amy and Zed. Capitals do not count,
// or Zed would come before amy. Alpha is last in spite of its letter, being an agent.
test('people stand before agents, each by the name that is shown', () => {
  const member = (name: string, kind = 'person', email = `${name}@x.example`) => ({ name, kind, email });
  const members = [member('Alpha', 'agent', ''), member('Zed'), member('', 'person', 'mia@x.example'), member('amy')];
  expect(peopleFirst(members).map(({ name, email }) => name || email)).toEqual([
    'amy',
    'mia@x.example',
    'Zed',
    'Alpha',
  ]);
  // The list passed in keeps its order. Sorting it in place would have moved Alpha to the end, and
  // such a list may be shared.
  expect(members[0]!.name).toBe('Alpha');
});
