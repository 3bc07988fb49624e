import { processorTime } from 'local-hub/testing/clock';

import type { Member } from '@/core/hub/people/records';

import { chatTokens, refLabel } from './chat-tokens';
import type { MessageCard } from './records';
import { insertRef, refQuery, sentRefs } from './references';
import { bodyParts, composerParts } from './token-parts';
import { tokenSummary } from './web-page/token-parts';

const member = (id: string, name: string) => ({ id, name, email: '' }) as Member;
const people = [member('ops', 'Ops'), member('lead', 'Ops Lead'), member('nobody', ''), member('ole', 'Øle')];
const issue: MessageCard = { kind: 'issue', id: 'i', access: true, project_key: 'PAY', number: 12, title: 'Fix login' };
const session: MessageCard = { kind: 'session', id: 's', access: true, title: 'Fix the login' };
const secret: MessageCard = { kind: 'pull', id: 'p', access: false, project_key: 'PAY', number: 7 };
const refs = [issue, session, secret];

/** "<Ops Lead=lead>" for a resolved token, "<?Opsy>" for another. */
const marked = (text: string) =>
  chatTokens(text, people, refs).reduceRight((all, { start, end, resolved, label, id }) => {
    const token = resolved ? `<${label}=${id}>` : `<?${label}>`;
    return all.slice(0, start) + token + all.slice(end);
  }, text);

test.each([
  ['Ask @ops lead!', 'Ask <Ops Lead=lead>!'],
  ['Ask @Ops Leader', 'Ask <Ops=ops> Leader'],
  ['Ask @Opsy', 'Ask <?Opsy>'],
  ['mail@ops, a@Opsy', 'mail<Ops=ops>, a@Opsy'],
  ['@øle@Ops_', '<Øle=ole>@Ops_'],
  ['#PAY-12 and #PAY-123, #PAY-12-x, #pay-12', '<PAY-12=i> and <?PAY-123>, <?PAY-12-x>, <?pay-12>'],
  ['#PAY!7 #Fix the login.', '<PAY!7=p> <Fix the login=s>.'],
  ['#fix... #... # x#y', '<?fix>... #... # x#y'],
  ['No signs here', 'No signs here'],
])('the tokens of "%s"', (text, tokens) => expect(marked(text)).toBe(tokens));

test('long runs of signs take no time', () => {
  const text = `#${'-.'.repeat(50_000)} ${'@'.repeat(100_000)}`;
  const took = processorTime(() => {
    expect(chatTokens(text, people, refs)).toEqual([]);
  });
  expect(took).toBeLessThan(5000);
});

test.each([
  [issue, 'PAY-12'],
  [{ kind: 'issue' } as const, '-'],
  [secret, 'PAY!7'],
  [session, 'Fix the login'],
  [{ kind: 'event', title: '' } as const, 'session'],
])('%j is named %s', (ref, label) => expect(refLabel(ref)).toBe(label));

test('a message sends the chosen cards that its text still names, each once', () => {
  const twin = { ...session, id: 's2' };
  const chosen = [session, issue, issue, twin];
  expect(sentRefs('#PAY-12 and #PAY-12', chosen)).toEqual([{ kind: 'issue', id: 'i' }]);
  expect(sentRefs('#Fix the login', chosen).map(({ id }) => id)).toEqual(['s', 's2']);
});

test.each([
  ['See #', undefined, ''],
  ['See #PAY-1', undefined, 'PAY-1'],
  ['See #PAY now', 7, 'PA'],
  ['See #PAY ', undefined, undefined],
  ['See#PAY', undefined, undefined],
  ['##', undefined, undefined],
])('in "%s" up to %s, "%s" is being typed', (text, caret = text.length, typed) =>
  expect(refQuery(text, caret)).toBe(typed),
);

test('a chosen label takes the place of what was typed', () => {
  expect(insertRef('See #PAnow', 7, 'PAY-12')).toEqual({ text: 'See #PAY-12 now', caret: 12 });
  expect(insertRef('See ', 4, '$&')).toEqual({ text: 'See $& ', caret: 7 });
});

test('a sent message shows who was meant and what its reader may open', () => {
  const text = '@Ops and @ops lead: #PAY-12 #PAY!7';
  expect(bodyParts(text, people, ['lead'], refs, 'lead')).toEqual([
    { text: '@Ops and ' },
    { text: '@ops lead', token: { kind: 'person', id: 'lead', self: true } },
    { text: ': ' },
    { text: '#PAY-12', token: { kind: 'ref', refKind: 'issue', id: 'i', self: false } },
    { text: ' #PAY!7' },
  ]);
  expect(composerParts('@Ops #x', [], [])).toEqual([
    { text: '@Ops', token: { kind: 'person', resolved: false } },
    { text: ' ' },
    { text: '#x', token: { kind: 'ref', resolved: false } },
  ]);
});

test('what the tokens of a text will do', () => {
  const text = '@Ops @Ops #PAY-12 #what @who';
  expect(tokenSummary(text, chatTokens(text, people, refs))).toBe(
    'Mentions Ops. Names PAY-12. Not linked: #what, @who.',
  );
  expect(tokenSummary('', [])).toBe('');
});
