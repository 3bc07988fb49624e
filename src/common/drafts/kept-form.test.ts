import { act, renderHook } from '@testing-library/react-native';

import { ApiError } from '@/core/hub/client/api-error';
import { postOnce, settleDoubts } from '@/core/hub/post-once';

import { useKeptForm } from './kept-form';

const BLANK = { title: '', text: '', day: 'Monday' };
let forms = 0;

/** A form over what the hub has. `reopened` is another opening of the same form. */
function open(first: Partial<typeof BLANK> = {}, options = {}, key = `form-${++forms}`) {
  const { result, rerender } = renderHook(
    (onHub: Partial<typeof BLANK>) => useKeptForm(key, { ...BLANK, ...onHub }, options),
    { initialProps: first },
  );
  return {
    kept: () => result.current,
    type: (fields: Partial<typeof BLANK>) => act(() => result.current.change(fields)),
    hubHas: (fields: Partial<typeof BLANK>) => act(() => rerender(fields)),
    reopened: (onHub = first) => open(onHub, options, key),
  };
}

test('what was typed is found again, and the other fields follow the hub', () => {
  const form = open();
  form.type({ title: 'Gauge 7' });
  expect(form.kept().found).toBe(false);
  const again = form.reopened({ text: 'New' });
  expect(again.kept()).toMatchObject({ form: { title: 'Gauge 7', text: 'New' }, found: true, theirs: undefined });
  act(() => again.kept().startAfresh());
  expect(again.kept()).toMatchObject({ form: { title: '' }, found: false });
});

test('a bound field counts only while the form opens with the same value', () => {
  const form = open({ day: 'Monday' }, { bound: ['day'] });
  form.type({ title: 'Lunch', day: 'Tuesday' });
  expect(form.reopened().kept().form).toMatchObject({ title: 'Lunch', day: 'Tuesday' });
  expect(form.reopened({ day: 'Friday' }).kept().form).toMatchObject({ title: 'Lunch', day: 'Friday' });
});

test('newer words of somebody else are asked about, once, and only where the person writes', async () => {
  const form = open({ text: 'Old' }, { edits: true });
  form.type({ text: 'Mine' });
  form.hubHas({ text: 'Old', title: 'Theirs' });
  expect(form.kept().theirs).toBeUndefined();
  await expect(form.kept().checkLatest(async () => ({ ...BLANK, text: 'Unheard of' }))).rejects.toThrow('Changed');

  form.hubHas({ text: 'Theirs' });
  expect(form.kept()).toMatchObject({ form: { text: 'Mine' }, theirs: { text: 'Theirs' } });
  act(() => form.kept().keepMine());
  expect(form.kept()).toMatchObject({ form: { text: 'Mine' }, theirs: undefined });
  form.hubHas({ text: 'Theirs again' });
  act(() => form.kept().takeTheirs());
  expect(form.kept()).toMatchObject({ form: { text: 'Theirs again' }, theirs: undefined });
});

test.each<[string, () => Promise<unknown>, object]>([
  ['worked', async () => {}, { title: '', text: 'More' }],
  ['was told to have failed', async () => false, { title: 'Sent', text: 'More' }],
])('a send that %s takes out only what has arrived', async (_, run, left) => {
  const form = open();
  form.type({ title: 'Sent' });
  await act(async () => {
    const sent = form.kept().send<unknown>(run);
    form.kept().change({ text: 'More' });
    await sent;
  });
  expect(form.kept().form).toMatchObject(left);
});

test('what had arrived although its answer was lost leaves the form as soon as the hub tells', async () => {
  const form = open();
  form.type({ title: 'Sent' });
  const find = jest.fn().mockRejectedValueOnce(new Error('Tunnel')).mockResolvedValue('Made');
  const lost = () => Promise.reject(new ApiError(0, 'network', 'Lost'));
  const send = () => postOnce({ place: 'forms', known: () => 0, find }, 'Sent', lost);
  await act(() => expect(form.kept().send(send)).rejects.toThrow('Lost'));
  expect(form.kept().form.title).toBe('Sent');
  await act(async () => settleDoubts());
  expect(form.kept().form.title).toBe('');
});
