/*
 * Renders the form hook with two typed fields and two choices, and checks what a later opening
 * finds. Every form has a key of its own in the drawer, and opening it again at that key shows
 * what was really kept, apart from what the view still held. The tests go from keeping and
 * dropping entries, through values asked for or changed by others, to sends that are pending, fail
 * or lose their answer. Promises are settled by hand, so that a form can be closed, reopened or
 * changed while its send is on its way.
 */
import { act, renderHook } from '@testing-library/react-native';

import { postOnce } from '@/core/hub/changes/post-once';
import { askForAll } from '@/core/hub/changes/posts';
import { ApiError } from '@/core/hub/client/api-error';
import { createQueryClient } from '@/core/hub/query-client';
import { queryKeys } from '@/core/hub/query-keys';
import { toasts } from '@/ui/components/feedback/toasts';

import { wordsAt } from './draft-store';
import type { FormOptions } from './form-words';
import { useKeptForm } from './kept-form';

const client = createQueryClient();
// The drawer is named by person and company, so both must be known before a form opens.
beforeAll(() => void client.setQueryData(queryKeys.me, { person_id: 'mara', workspace: { id: 'tidewater' } }));

/**
 * `open` names title and text as the typed fields, which makes day and verdict choices: those are
 * kept only along with words.
 */
const BLANK = { title: '', text: '', day: 'Monday', verdict: 'Yes' };
/**
 * Counts up for each fresh form, so no test finds another's words. Reopening passes the old key
 * and leaves the count alone, so `form-${forms}` still names the latest form.
 */
let forms = 0;

type Options = Partial<FormOptions<typeof BLANK>>;

/** A form over what the hub has. `reopened` is another opening of the same form. */
function open(first: Partial<typeof BLANK> = {}, options: Options = {}, key = `form-${++forms}`) {
  const { result, rerender, unmount } = renderHook(
    (onHub: Partial<typeof BLANK>) =>
      useKeptForm(key, { ...BLANK, ...onHub }, { words: ['title', 'text'], ...options }),
    { initialProps: first },
  );
  return {
    kept: () => result.current,
    type: (fields: Partial<typeof BLANK>) => act(() => result.current.change(fields)),
    // The fields are laid over `BLANK`, not over what the hub had before: one left out falls back
    // to its blank value.
    hubHas: (fields: Partial<typeof BLANK>) => act(() => rerender(fields)),
    close: unmount,
    /** Another opening, which may ask for something. */
    reopened(onHub = first, asks: Partial<typeof BLANK> = {}) {
      unmount();
      // What is asked for becomes both a first value and a `named` field. The names last for this
      // opening only, but the values stay in `first` for a later `reopened()` without arguments.
      return open({ ...onHub, ...asks }, { ...options, named: Object.keys(asks) as Options['named'] }, key);
    },
  };
}

const nothing = () => {};

test('a form is found again whole, and never without words', () => {
  const form = open();
  // Choices alone show in this view but are not written down, so the next opening begins blank.
  form.type({ day: 'Friday', verdict: 'No' });
  expect(form.kept().form).toMatchObject({ day: 'Friday', verdict: 'No' });
  const next = form.reopened();
  expect(next.kept()).toMatchObject({ form: BLANK, found: false });

  next.type({ day: 'Friday', verdict: 'No' });
  next.type({ title: 'Gauge 7' });
  // `found` speaks of words that came back from an earlier opening, not of those typed in this
  // one.
  expect(next.kept().found).toBe(false);
  const again = next.reopened({ text: 'New' });
  const whole = { title: 'Gauge 7', text: 'New', day: 'Friday', verdict: 'No' };
  expect(again.kept()).toMatchObject({ form: whole, found: true });

  // With the last word go the choices that came with it, but none of today's.
  again.type({ verdict: 'Maybe' });
  // 'Friday' is still what came back with the title, so it goes and the day is 'Monday' again.
  // 'Maybe' differs from the 'No' that came back, so it counts as chosen today and stays.
  again.type({ title: '' });
  expect(again.kept()).toMatchObject({ form: { ...BLANK, text: 'New', verdict: 'Maybe' }, found: false });
});

// Whatever leaves a new form counts as seen by the person, so unseen letters are stripped from its
// typed fields. In an edit the hub's own text must come through unaltered.
test('a new form holds no letters that nobody sees, and an edited one is left as it is', () => {
  const first = { title: 'Fix the table\u{e0072}\u{e006d}' };
  expect(open(first).kept().form.title).toBe('Fix the table');
  expect(open(first, { edits: true }).kept().form).toMatchObject(first);
});

test('starting afresh takes out all that was entered', () => {
  const form = open();
  form.type({ title: 'Gauge 7', day: 'Friday' });
  const again = form.reopened();
  again.type({ verdict: 'No' });
  act(() => again.kept().startAfresh());
  expect(again.kept()).toMatchObject({ form: BLANK, found: false });

  // An undo loses nothing either.
  const undo = () => act(() => toasts().at(-1)?.action?.onPress());
  // Typing after the fresh start gives the undo something to lose: the first one brings back
  // 'Gauge 7' and the second one 'Gauge 8'. `undo` looks up the newest toast at each press.
  again.type({ title: 'Gauge 8' });
  undo();
  expect(again.kept().form).toMatchObject({ title: 'Gauge 7', day: 'Friday' });
  undo();
  expect(again.kept().form).toMatchObject({ title: 'Gauge 8', day: 'Monday' });

  const untouched = open();
  // Taken before anything was typed and called afterwards: a function from an earlier render must
  // not wipe out words that have come since.
  const asked = untouched.kept().startAfresh;
  untouched.type({ title: 'Gauge 9' });
  act(asked);
  expect(untouched.kept().form.title).toBe('Gauge 9');
});

test('what the opening of the form names counts more than what was chosen before', () => {
  const form = open();
  form.type({ title: 'Gauge 7', day: 'Friday', verdict: 'No' });
  // The kept 'Friday' was chosen over 'Monday'. The opening now names 'Tuesday', so that choice
  // gives way, while the verdict was not asked for and stands.
  const named = form.reopened(undefined, { day: 'Tuesday' });
  expect(named.kept().form).toMatchObject({ title: 'Gauge 7', day: 'Tuesday', verdict: 'No' });
  named.type({ text: 'About it' });
  const again = named.reopened();
  expect(again.kept().form).toMatchObject({ text: 'About it', day: 'Tuesday' });
  const other = again.reopened(undefined, { day: 'Saturday' });
  // 'Sunday' is kept as chosen over 'Saturday'. As the opening still asks for 'Saturday', that is
  // no news, and the person's choice counts.
  other.type({ day: 'Sunday' });
  expect(other.kept().form.day).toBe('Sunday');
  // What was chosen before can be chosen again.
  const last = other.reopened(undefined, { day: 'Tuesday' });
  // 'Sunday' was already kept, but over 'Saturday'. `enteredIn` compares with the choices that
  // still stand, so it notes 'Tuesday' as the value chosen over. With the old note the new choice
  // would give way at once.
  last.type({ day: 'Sunday' });
  expect(last.kept().form.day).toBe('Sunday');
});

test('choices that belong together come back whole, whatever the app would begin with by now, and go whole', () => {
  const form = open({}, { together: ['day', 'verdict'] });
  // Only the verdict is changed, yet 'Monday' is kept with it, because one changed field takes its
  // whole unit along.
  form.type({ title: 'Gauge 7', verdict: 'No' });
  const chosen = { title: 'Gauge 7', day: 'Monday', verdict: 'No' };
  const tomorrow = { day: 'Tuesday', verdict: 'Maybe' };
  const again = form.reopened(tomorrow);
  expect(again.kept().form).toMatchObject(chosen);
  // Asking for the day alone replaces nothing: a unit gives way only when all of its fields are
  // asked for and at least one has news.
  expect(again.reopened(tomorrow, { day: 'Friday' }).kept().form).toMatchObject(chosen);
  const asked = { day: 'Friday', verdict: 'Never' };
  expect(again.reopened(tomorrow, asked).kept().form).toMatchObject({ title: 'Gauge 7', ...asked });

  const last = again.reopened(tomorrow);
  // With the last word both choices go as one unit, and the form shows what the app begins with by
  // now.
  last.type({ title: '' });
  expect(last.kept().form).toMatchObject({ title: '', ...tomorrow });

  const onFriday = last.reopened({}, { day: 'Friday' });
  // The day is kept because it was named, and 'Yes' because it belongs to the day. Otherwise the
  // next opening would pair 'Friday' with 'Maybe'.
  onFriday.type({ title: 'Gauge 8' });
  expect(onFriday.reopened(tomorrow).kept().form).toMatchObject({ title: 'Gauge 8', day: 'Friday', verdict: 'Yes' });
});

test('in an edit a choice that somebody else has changed since is theirs', () => {
  const form = open({ day: 'Monday' }, { edits: true });
  form.type({ title: 'Mine', day: 'Friday' });
  expect(form.reopened().kept().form).toMatchObject({ title: 'Mine', day: 'Friday' });
  // 'Friday' was chosen over 'Monday', and the hub now has 'Sunday', so the choice falls. Words
  // are not replaced like this: they stay until the person decides.
  expect(form.reopened({ day: 'Sunday' }).kept().form).toMatchObject({ title: 'Mine', day: 'Sunday' });
});

test('what the app has written is replaced until somebody changes it, also when it was wiped out', () => {
  const form = open({ text: 'Drafted' });
  // In a new form an emptied box is not a word. It is held like a choice, so this view stays
  // empty, but with no words beside it nothing is kept for the next opening.
  form.type({ text: '' });
  expect(form.kept().form.text).toBe('');
  expect(form.reopened({ text: 'Drafted anew' }).kept()).toMatchObject({
    form: { text: 'Drafted anew' },
    found: false,
  });
});

test('newer words of somebody else are asked about, once, from where they differ, and only where the person writes', () => {
  const lines = Array.from({ length: 20 }, (_, at) => `Line ${at}\n`).join('');
  const form = open({ text: `${lines}Old` }, { edits: true });
  form.type({ text: 'Mine' });
  // The text is repeated because `hubHas` starts from `BLANK`. The new title raises no question,
  // as the person has typed nothing in that field.
  form.hubHas({ text: `${lines}Old`, title: 'Theirs' });
  expect(form.kept().theirs).toBeUndefined();
  expect(() => form.kept().checkLatest({ ...BLANK, text: 'Unheard of' })).toThrow('Changed');

  form.hubHas({ text: `${lines}Theirs` });
  // The twenty lines are 150 characters long and the texts differ right after them. The excerpt
  // begins at the later of the line's start, 150, and 40 characters before the difference, 110, so
  // only the last line is shown.
  expect(form.kept()).toMatchObject({ form: { text: 'Mine' }, theirs: '…Theirs' });
  // Their text now counts as seen, so it is not asked about again. Only a further change raises
  // the question anew.
  act(() => form.kept().keepMine());
  expect(form.kept()).toMatchObject({ form: { text: 'Mine' }, theirs: undefined });
  form.hubHas({ text: 'Theirs again' });
  act(() => form.kept().takeTheirs());
  expect(form.kept()).toMatchObject({ form: { text: 'Theirs again' }, theirs: undefined });
});

test('only the fields that differ are the person’s own: the others follow what the hub has', () => {
  const form = open({ title: 'Rig', day: 'Monday' }, { edits: true });
  // The whole form is passed in, title included. Only fields that differ from the hub's count as
  // entered, so 'Rig' is not held and can follow the hub.
  form.type({ ...form.kept().form, day: 'Friday' });
  form.hubHas({ title: 'Theirs', day: 'Monday' });
  expect(form.kept().form).toMatchObject({ title: 'Theirs', day: 'Friday' });
});

test("a person's own save is nobody else's, neither on its way nor with its blanks tidied", async () => {
  const form = open({ text: 'Old' }, { edits: true });
  form.type({ text: 'New ' });
  let answer = nothing;
  const saved = form.kept().send(() => new Promise<void>((resolve) => (answer = resolve)), nothing);
  // The sheet has closed, and is open again.
  const again = form.reopened();
  again.type({ text: 'New words' });
  // 'New ' was sent and the hub has 'New'. Blanks are tidied before comparing, and the sent text
  // counts as seen before the answer is there, so this is not somebody else's.
  again.hubHas({ text: 'New' });
  expect(again.kept().theirs).toBeUndefined();
  await act(async () => {
    answer();
    await saved;
  });
  expect(again.kept()).toMatchObject({ form: { text: 'New words' }, theirs: undefined });
  // Shows that the save has not silenced the question: a text that the person has not seen is
  // still reported.
  again.hubHas({ text: 'Theirs' });
  expect(again.kept().theirs).toBe('Theirs');
});

test.each([false, true])('while a form is being sent its fields rest, also after it has failed: %s', async (fails) => {
  const form = open();
  form.type({ title: 'Sent', verdict: 'No' });
  const then = jest.fn();
  let answer = nothing;
  const run = () => new Promise<string>((resolve, reject) => (answer = () => (fails ? reject() : resolve('Made'))));
  act(() => void form.kept().send(run, then).catch(nothing));
  // The send is pending, so this change is dropped. Otherwise the box would hold text that the
  // message does not carry.
  form.type({ text: 'More' });
  await act(async () => answer());
  expect(form.kept().form).toEqual({ ...BLANK, title: 'Sent', verdict: 'No' });
  expect(then.mock.calls).toEqual(fails ? [] : [['Made', true]]);
  form.type({ text: 'More' });
  // After a failure the fields take input again. After a success this view stays closed to it, and
  // only another opening starts blank.
  expect(form.kept().form.text).toBe(fails ? 'More' : '');
  expect(form.reopened().kept().form).toMatchObject(fails ? { title: 'Sent', text: 'More', verdict: 'No' } : BLANK);
});

test.each([true, false])(
  'what is on its way is not in the next form, and comes back if it fails: %s',
  async (fails) => {
    const form = open();
    form.type({ title: 'First', text: 'About it', day: 'Friday' });
    let end = nothing;
    const run = () => new Promise<void>((resolve, reject) => (end = fails ? reject : resolve));
    const sent = form.kept().send(run, nothing).catch(nothing);
    // Same key, while the first send is still pending: its words are held back, so that they
    // cannot be sent twice.
    const next = form.reopened();
    expect(next.kept()).toMatchObject({ form: BLANK, found: false });
    next.type({ title: 'Second' });
    await act(async () => {
      end();
      await sent;
    });

    const newest = next.reopened();
    // Even when the first form has failed, it does not mix with the second, which is found alone.
    expect(newest.kept()).toMatchObject({ form: { title: 'Second', text: '' }, found: true });
    await act(() => newest.kept().send(async () => {}, nothing));
    expect(newest.kept().form.title).toBe('Second');
    const first = { title: 'First', text: 'About it', day: 'Friday' };
    // Once the second form is out of the way, the failed first one comes back with its choices. If
    // it had arrived, nothing is left.
    expect(newest.reopened().kept().form).toMatchObject(fails ? first : BLANK);
  },
);

describe('a form had arrived although its answer was lost', () => {
  async function lose(correct?: (made: string) => Promise<string>) {
    const form = open();
    form.type({ title: 'Sent', text: 'About it', day: 'Friday' });
    // The first question fails as well, so it stays unknown whether the form arrived. Every later
    // one finds 'Made'.
    const find = jest.fn().mockRejectedValueOnce(new Error('Tunnel')).mockResolvedValue('Made');
    const lost = () => Promise.reject(new ApiError(0, 'network', 'Lost'));
    // As a mutation does it, whose hook asks for its origin.
    const post = () =>
      postOnce<string, unknown>({ address: 'forms', known: () => 0, find }, form.kept().form, lost, from());
    // Reads the drawer when the post begins, so `sent` is what was kept at that moment and later
    // changes can be told from it.
    const from = () => ({ key: `form-${forms}`, sent: wordsAt(`form-${forms}`)! });
    const then = jest.fn();
    const send = () => form.kept().send(post, then, correct);
    await act(() => expect(send()).rejects.toThrow('Lost'));
    expect(form.kept().form.title).toBe('Sent');
    return { form, send, followed: then };
  }

  test('unchanged, it ends as after a prompt answer', async () => {
    const { form, followed } = await lose();
    // Nobody presses send again: asking is enough to find the form and to run `then` with what was
    // made.
    await act(async () => askForAll());
    expect(followed.mock.calls).toEqual([['Made', true]]);
    expect(form.kept().form.title).toBe('Sent');
    expect(form.reopened().kept().form).toEqual(BLANK);
  });

  test.each(['before', 'after'])(
    'changed, it corrects what was made, also when that is found %s the press',
    async (when) => {
      const { form, send, followed } = await lose(async (made) => `${made}, corrected`);
      form.type({ title: 'Better' });
      // In the other case nothing is known until the press, and it is the send itself that finds
      // the form.
      if (when === 'before') await act(async () => askForAll());
      expect(form.kept().form).toMatchObject({ title: 'Better', text: 'About it', day: 'Friday' });
      await act(() => expect(send()).resolves.toBe('Made, corrected'));
      // `then` runs once, with the corrected result and not with the bare 'Made' that was found
      // first.
      expect(followed.mock.calls).toEqual([['Made, corrected', true]]);
      expect(form.reopened().kept().form).toEqual(BLANK);
    },
  );

  test('changed, but nothing can be corrected: it ends, and what was added waits for the next form', async () => {
    const { form, send, followed } = await lose();
    form.type({ text: 'About it, and more' });
    await act(send);
    expect(followed.mock.calls).toEqual([['Made', true]]);
    // The hub has 'About it', so only ', and more' is left over. The title had arrived unchanged
    // and goes, while the day stays with the remaining words.
    expect(form.reopened().kept().form).toMatchObject({ title: '', text: ', and more', day: 'Friday' });
  });
});
