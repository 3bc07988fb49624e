import { act, renderHook } from '@testing-library/react-native';

import { settleDoubts } from '@/core/hub/changes/doubts';
import { postOnce } from '@/core/hub/changes/post-once';
import { ApiError } from '@/core/hub/client/api-error';
import { createQueryClient } from '@/core/hub/query-client';
import { queryKeys } from '@/core/hub/query-keys';

import { useKeptForm } from './kept-form';

const client = createQueryClient();
beforeAll(() => void client.setQueryData(queryKeys.me, { person_id: 'mara', workspace: { id: 'tidewater' } }));

const BLANK = { title: '', text: '', day: 'Monday', verdict: 'Yes' };
let forms = 0;

/** A form over what the hub has. `reopened` is another opening of the same form. */
function open(first: Partial<typeof BLANK> = {}, edits = false, key = `form-${++forms}`) {
  const { result, rerender } = renderHook(
    (onHub: Partial<typeof BLANK>) =>
      useKeptForm(key, { ...BLANK, ...onHub }, { words: ['title', 'text'], sense: ['verdict'], edits }),
    { initialProps: first },
  );
  return {
    kept: () => result.current,
    type: (fields: Partial<typeof BLANK>) => act(() => result.current.change(fields)),
    hubHas: (fields: Partial<typeof BLANK>) => act(() => rerender(fields)),
    reopened: (onHub = first) => open(onHub, edits, key),
  };
}

test('words are found again, and choices are not, but for one that gives the words their sense', () => {
  const form = open();
  form.type({ day: 'Friday', verdict: 'No' });
  expect(form.kept().form).toMatchObject({ day: 'Friday', verdict: 'No' });
  expect(form.reopened().kept()).toMatchObject({ form: BLANK, found: false });

  form.type({ title: 'Gauge 7' });
  expect(form.kept().found).toBe(false);
  const again = form.reopened({ text: 'New' });
  expect(again.kept()).toMatchObject({ form: { ...BLANK, title: 'Gauge 7', text: 'New', verdict: 'No' }, found: true });
  act(() => again.kept().startAfresh());
  again.type({ title: 'Another' });
  expect(again.kept()).toMatchObject({ form: { title: 'Another' }, found: false });
});

test('what the app has written is replaced until somebody changes it, also when it was wiped out', () => {
  const form = open({ text: 'Drafted' });
  form.type({ text: '' });
  expect(form.kept().form.text).toBe('');
  expect(form.reopened({ text: 'Drafted anew' }).kept()).toMatchObject({
    form: { text: 'Drafted anew' },
    found: false,
  });
});

test('newer words of somebody else are asked about, once, from where they differ, and only where the person writes', () => {
  const lines = Array.from({ length: 20 }, (_, at) => `Line ${at}\n`).join('');
  const form = open({ text: `${lines}Old` }, true);
  form.type({ text: 'Mine' });
  form.hubHas({ text: `${lines}Old`, title: 'Theirs' });
  expect(form.kept().theirs).toBeUndefined();
  expect(() => form.kept().checkLatest({ ...BLANK, text: 'Unheard of' })).toThrow('Changed');

  form.hubHas({ text: `${lines}Theirs` });
  expect(form.kept()).toMatchObject({ form: { text: 'Mine' }, theirs: '…Theirs' });
  act(() => form.kept().keepMine());
  expect(form.kept()).toMatchObject({ form: { text: 'Mine' }, theirs: undefined });
  form.hubHas({ text: 'Theirs again' });
  act(() => form.kept().takeTheirs());
  expect(form.kept()).toMatchObject({ form: { text: 'Theirs again' }, theirs: undefined });
});

test('only the fields that differ are the person’s own: the others follow what the hub has', () => {
  const form = open({ title: 'Rig', day: 'Monday' }, true);
  form.type({ ...form.kept().form, day: 'Friday' });
  form.hubHas({ title: 'Theirs', day: 'Monday' });
  expect(form.kept().form).toMatchObject({ title: 'Theirs', day: 'Friday' });
});

test("a person's own save is nobody else's, neither on its way nor with its blanks tidied", async () => {
  const form = open({ text: 'Old' }, true);
  form.type({ text: 'New ' });
  let answer = () => {};
  const saved = form.kept().send(() => new Promise<void>((resolve) => (answer = resolve)));
  form.type({ text: 'New words' });
  form.hubHas({ text: 'New' });
  expect(form.kept().theirs).toBeUndefined();
  await act(async () => {
    answer();
    await saved;
  });
  expect(form.kept()).toMatchObject({ form: { text: 'New words' }, theirs: undefined });
  form.hubHas({ text: 'Theirs' });
  expect(form.kept().theirs).toBe('Theirs');
});

test('a send keeps only what has not arrived, and shows all of it until the form closes', async () => {
  const form = open();
  form.type({ title: 'Sent', verdict: 'No' });
  await act(async () => {
    const sent = form.kept().send(async () => {});
    form.kept().change({ text: 'More' });
    await sent;
  });
  expect(form.kept().form).toMatchObject({ title: 'Sent', text: 'More' });
  expect(form.reopened().kept().form).toMatchObject({ title: '', text: 'More', verdict: 'No' });
});

test.each([true, false])(
  'what is on its way is not in the next form, and comes back if it fails: %s',
  async (fails) => {
    const form = open();
    form.type({ title: 'First', text: 'About it' });
    let end = () => {};
    const run = () => new Promise<void>((resolve, reject) => (end = fails ? reject : resolve));
    const sent = form
      .kept()
      .send(run)
      .catch(() => {});
    const next = form.reopened();
    expect(next.kept()).toMatchObject({ form: BLANK, found: false });
    next.type({ title: 'Second' });
    await act(async () => {
      end();
      await sent;
    });
    expect(form.kept().form.title).toBe('First');

    const newest = form.reopened();
    expect(newest.kept()).toMatchObject({ form: { title: 'Second', text: '' }, found: true });
    await act(() => newest.kept().send(async () => {}));
    expect(newest.kept().form.title).toBe('Second');
    expect(form.reopened().kept().form).toMatchObject(fails ? { title: 'First', text: 'About it' } : BLANK);
  },
);

test.each([false, true])(
  'what had arrived although its answer was lost, and was changed since: %s',
  async (changed) => {
    const form = open();
    form.type({ title: 'Sent', text: 'About it', day: 'Friday' });
    const find = jest.fn().mockRejectedValueOnce(new Error('Tunnel')).mockResolvedValue('Made');
    const lost = () => Promise.reject(new ApiError(0, 'network', 'Lost'));
    const post = () => postOnce({ place: 'forms', known: () => 0, find }, 'Sent', lost);
    const send = () => form.kept().send<unknown>(post, async (made) => `${made}, corrected`);
    await act(() => expect(send()).rejects.toThrow('Lost'));
    expect(form.kept().form.title).toBe('Sent');
    if (changed) form.type({ title: 'Better' });
    await act(async () => settleDoubts());
    expect(form.kept().form).toMatchObject(changed ? { title: 'Better', text: 'About it', day: 'Friday' } : BLANK);
    if (changed) await act(() => expect(send()).resolves.toBe('Made, corrected'));
  },
);
