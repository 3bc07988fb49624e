import { act, renderHook, waitFor } from '@testing-library/react-native';
import { testPhone } from 'local-hub/testing/phone';

import { api } from '@/core/hub/client/api';
import { pathOf } from '@/core/hub/client/path-of';
import { queryKeys } from '@/core/hub/query-keys';
import { mailDraftQuery, mailDraftsQuery } from '@/data/mail/queries';
import type { MailDraft } from '@/data/mail/records';
import { toasts } from '@/ui/components/feedback/toasts';

import { changeOf, fieldsOf } from './draft-fields';
import { useDraftSaver, useOpenedDraft } from './draft-visit';
import { endLastSave } from './last-save';

let mockInFront = true;
jest.mock('@/ui/hooks/use-on-screen', () => ({ useAppInFront: () => mockInFront }));

const { client, hub, session, wrapper } = testPhone();
const begun = async () => (await client.fetchQuery(mailDraftsQuery)).find(({ state }) => state === 'draft')!;
const onHub = ({ id }: MailDraft) => client.fetchQuery({ ...mailDraftQuery(id), staleTime: 0 });
const writeElsewhere = (draft: MailDraft, words: Partial<MailDraft>) =>
  api.PATCH('/mail/drafts/{id}', { ...pathOf(draft.id), body: { ...changeOf(fieldsOf(draft)).body, ...words } });

test('a mail that is being sent takes no more words', async () => {
  const [draft] = await client.fetchQuery(mailDraftsQuery);
  const { result: saver } = renderHook(() => useDraftSaver({ draft: { ...draft!, state: 'sending' } }, jest.fn()), {
    wrapper,
  });
  saver.current.change({ body: 'Too late' });
  expect(saver.current.store.getState()).toMatchObject({ fields: { body: draft!.body }, saved: true });
});

test('the text is saved when the app is put away over a half-typed address', async () => {
  const draft = await begun();
  const { result: saver, rerender } = renderHook(() => useDraftSaver({ draft }, jest.fn()), { wrapper });
  saver.current.change({ to: 'ann@x.dev, be', body: 'Long' });
  mockInFront = false;
  rerender({});

  await waitFor(() => expect(saver.current.store.getState().saved).toBe(true));
  expect(await onHub(draft)).toMatchObject({ to: [{ address: 'ann@x.dev' }], body: 'Long' });
});

test('a half-typed address is still there on the next visit, unless the draft was written elsewhere', async () => {
  const draft = await begun();
  const comeBack = async () => {
    const { result, unmount } = renderHook(() => useOpenedDraft(draft.id), { wrapper });
    await waitFor(() => expect(result.current.data).toBeDefined());
    unmount();
    return result.current.data!.unsaved?.to;
  };
  const { result: saver, unmount } = renderHook(() => useDraftSaver({ draft }, jest.fn()), { wrapper });
  saver.current.change({ to: 'ann@x.dev, be' });
  unmount();
  expect(await comeBack()).toBe('ann@x.dev, be');

  await writeElsewhere(draft, { subject: 'From the desk' });
  expect(await comeBack()).toBeUndefined();
});

test('words that could not be saved are asked about when the draft was written elsewhere, and nothing is saved before', async () => {
  const draft = await begun();
  const patch = jest.spyOn(api, 'PATCH').mockRejectedValue(new Error('Tunnel'));
  const { result: saver, unmount } = renderHook(() => useDraftSaver({ draft }, jest.fn()), { wrapper });
  saver.current.change({ body: 'phone words' });
  unmount();
  await waitFor(() => expect(patch).toHaveBeenCalled());
  patch.mockRestore();

  await writeElsewhere(draft, { body: 'Much newer words' });
  const { result: opened } = renderHook(() => useOpenedDraft(draft.id), { wrapper });
  await waitFor(() => expect(opened.current.data).toBeDefined());
  expect(opened.current.data).toMatchObject({ unsaved: { body: 'phone words' }, changedElsewhere: true });
  expect((await onHub(draft)).body).toBe('Much newer words');
});

test('what could not be saved on leaving is told, and saved once the hub answers again', async () => {
  const draft = await begun();
  hub.faults.on('', { lose: 'request' });
  const { result: saver, unmount } = renderHook(() => useDraftSaver({ draft }, jest.fn()), { wrapper });
  saver.current.change({ body: 'In the lift' });
  unmount();
  await waitFor(() => expect(toasts().at(-1)?.text).toMatch(/^Draft not saved: /));
  hub.faults.clear();
  await onHub(draft);
  await waitFor(async () => expect((await onHub(draft)).body).toBe('In the lift'));
});

test('words that were written over a draft that is gone become one of their own', async () => {
  const draft = await begun();
  const { result: saver, unmount } = renderHook(() => useDraftSaver({ draft }, jest.fn()), { wrapper });
  await api.DELETE('/mail/drafts/{id}', pathOf(draft.id));
  saver.current.change({ body: 'Written on the train' });
  unmount();
  const drafts = () => client.fetchQuery({ ...mailDraftsQuery, staleTime: 0 });
  await waitFor(async () => expect((await drafts())[0]).toMatchObject({ to: draft.to, body: 'Written on the train' }));
});

test.each([
  ['does not write over', 'Typed on'],
  ['shows', ''],
])('after a while away, an open form %s what was written elsewhere', async (does, typed) => {
  const draft = await begun();
  const reopen = jest.fn();
  const { result: saver, rerender } = renderHook(() => useDraftSaver({ draft }, reopen), { wrapper });
  mockInFront = false;
  rerender({});
  const newer = `The desk's words, which the form ${does}`;
  await writeElsewhere(draft, { body: newer });

  const later = Date.now() + 60_000;
  jest.spyOn(Date, 'now').mockReturnValue(later);
  if (typed) saver.current.change({ body: typed });
  mockInFront = true;
  rerender({});
  await waitFor(() => expect(reopen).toHaveBeenCalled());
  jest.restoreAllMocks();
  expect((await onHub(draft)).body).toBe(newer);
});

test('nothing is saved in another name, and the words wait for whoever wrote them', async () => {
  const draft = await begun();
  const show = (person_id: string) =>
    act(() => client.setQueryData(queryKeys.me, { person_id, workspace: { id: session.companyId } }));
  const { result: saver, unmount } = renderHook(() => useDraftSaver({ draft }, jest.fn()), { wrapper });
  saver.current.change({ body: 'For my eyes' });
  show('p-jonas');
  const asked = jest.spyOn(hub, 'fetch');
  unmount();
  await endLastSave(draft.id);
  expect(asked.mock.calls.map(([{ method }]) => method)).not.toContain('PATCH');
  expect(toasts()).not.toContainEqual(expect.objectContaining({ text: expect.stringMatching('shown') }));

  show('p-mara');
  const { result: opened } = renderHook(() => useOpenedDraft(draft.id), { wrapper });
  await waitFor(() => expect(opened.current.data).toMatchObject({ unsaved: { body: 'For my eyes' } }));
});

test('words that the hub has tidied are not taken for somebody else’s', async () => {
  const draft = await begun();
  const tidy = (answer: unknown) => ({ ...(answer as typeof draft), subject: (answer as typeof draft).subject.trim() });
  hub.faults.follow((call) => (/(GET|PATCH) .*drafts\//.test(call) ? { garble: tidy } : undefined));
  const reopen = jest.fn();
  const { result: saver } = renderHook(() => useDraftSaver({ draft }, reopen), { wrapper });
  const start = Date.now();
  for (const [pause, subject] of ['Tides ', 'Tides and '].entries()) {
    jest.spyOn(Date, 'now').mockReturnValue(start + pause * 60_000);
    saver.current.change({ subject });
    saver.current.saveNow();
    await waitFor(() => expect(saver.current.store.getState().saved).toBe(true));
  }
  jest.restoreAllMocks();
  hub.faults.clear();
  expect(reopen).not.toHaveBeenCalled();
});
