/*
 * Runs ChiefChatScreen in a small router and follows it from a project's page to the session page
 * of the chat. The tests cover who may write, when a chat begun elsewhere takes over, what becomes
 * of a half-written message, and how the first message is sent. They share one hub and cache:
 * faults and cache are cleared after each test, but changes to the hub's threads stay unless a
 * test undoes them.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';
import { Stack } from 'expo-router/stack';
import { renderRouter } from 'expo-router/testing-library';
import { testPhone } from 'local-hub/testing/phone';

import { DRAFT_KEYS, draftOf } from '@/common/drafts/drafts';
import { projectChiefChatQuery } from '@/data/chief/queries';

import { ChiefChatScreen } from './chief-chat-screen';

const { hub, client } = testPhone();

/**
 * For routes of which the tests read only the path.
 */
const Nothing = () => null;

/**
 * Returns a function, not a path, so that a test can ask again after each move.
 */
function open(projectId: string) {
  const { getPathnameWithParams: path } = renderRouter(
    {
      // The Stack keeps the chat screen mounted under a pushed one, which the test with
      // /notifications needs.
      _layout: () => (
        <QueryClientProvider client={client}>
          <Stack />
        </QueryClientProvider>
      ),
      index: Nothing,
      notifications: Nothing,
      'session/[id]': Nothing,
      'chief/[projectId]': () => <ChiefChatScreen projectId={projectId} />,
    },
    { initialUrl: `/chief/${projectId}` },
  );
  return path;
}

/**
 * Looks among hidden elements too, because a test writes in the box while another screen covers
 * it.
 */
const box = () => screen.findByTestId('chief-chat-text', { includeHiddenElements: true });
const write = async (text: string) => fireEvent.changeText(await box(), text);
const sendKey = () => screen.getByTestId('chief-chat-send');
async function readAgain() {
  await act(() => client.refetchQueries(projectChiefChatQuery('harbour')));
  // The cache tells its screens in a timer.
  await act(() => jest.advanceTimersByTimeAsync(0));
}

afterEach(() => {
  hub.faults.clear();
  client.clear();
});

test('a project without a Chief says so', async () => {
  open('manuals');
  expect(await screen.findByText('This project has no Chief.')).toBeOnTheScreen();
  expect(screen.getByText('Nobody is the Chief of Manuals.')).toBeOnTheScreen();
});

test('only the people of a Chief write to it', async () => {
  open('relay');
  expect(await screen.findByText('Only people Lighthouse Keeper answers to can write here.')).toBeOnTheScreen();
  expect(screen.queryByTestId('chief-chat-text')).toBeNull();
});

test('a chat that somebody else begins is shown once nothing is half written, and once this screen is in front', async () => {
  // A chat of another project, moved to harbour below as if somebody had just begun it there, and
  // moved back at the end.
  const chat = hub.companies[0]!.threads.find(({ chief_chat }) => chief_chat)!;
  const path = open('harbour');
  await write('Wait');
  chat.project_id = 'harbour';
  await readAgain();
  expect(path()).toBe('/chief/harbour');

  act(() => router.push('/notifications'));
  // Nothing is half written now, but the screen is covered, so the move has to wait until it is in
  // front again.
  await write('');
  expect(path()).toBe('/notifications');
  act(() => router.back());
  await waitFor(() => expect(path()).toBe(`/session/${chat.id}?chief=harbour`));
  chat.project_id = 'gauge';
});

test('a half written message outlives its screen, and holds nobody back who may no longer send it', async () => {
  open('harbour');
  await write('Wait');
  screen.unmount();
  const path = open('harbour');
  expect(await box()).toHaveProp('value', 'Wait');
  const { queryKey } = projectChiefChatQuery('harbour');
  // The right to write goes and a chat appears in one step. The unsent "Wait" no longer holds the
  // screen back, and it becomes the draft of the session.
  client.setQueryData(queryKey, (chat) => ({ ...chat, can_write: false, thread_id: 'begun' }));
  await waitFor(() => expect(path()).toBe('/session/begun?chief=harbour'));
  expect(draftOf(DRAFT_KEYS.session('begun')).text).toBe('Wait');
});

test('what is written stays through failures, begins the chat once, and goes on there', async () => {
  const path = open('harbour');
  await write('  ');
  expect(sendKey()).toBeDisabled();
  await write(' Hello ');
  hub.faults.on('', { status: 403 });
  await readAgain();
  fireEvent.press(sendKey());
  expect(await screen.findByText('The hub has a bad day.')).toBeOnTheScreen();
  // The box keeps the spaces as typed; only the message that is sent is trimmed, as the log shows
  // below.
  expect(await box()).toHaveProp('value', ' Hello ');

  const posts: string[] = [];
  // push returns the new length, which is never 0, so each POST is noted and delayed while other
  // calls go through as usual.
  hub.faults.follow((call) => (call.startsWith('POST') && posts.push(call) ? { delay: 500 } : undefined));
  const key = sendKey();
  // Both taps come before the next drawing.
  act(() => {
    fireEvent.press(key);
    fireEvent.press(key);
  });
  // Typed while "Hello" is still on its way. What was sent is cut from " Hello and", and the
  // remaining "and" becomes the draft of the new session.
  await write(' Hello and');
  await waitFor(() => expect(path()).toMatch(/^\/session\/t-.*\?chief=harbour$/));
  const { threads, logs } = hub.companies[0]!;
  const { id } = threads.at(-1)!;
  expect(logs.get(id)[0]!.data.text).toBe('Hello');
  expect(draftOf(DRAFT_KEYS.session(id)).text).toBe('and');
  expect(posts).toHaveLength(1);
});

test('whoever types on after a short first message is not interrupted', async () => {
  // The test above began a chat in harbour; without this the project would already have one.
  for (const thread of hub.companies[0]!.threads) if (thread.project_id === 'harbour') thread.chief_chat = false;
  const path = open('harbour');
  const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  for (const text of ['H', 'Hi']) await write(text);
  await pass(1000);
  hub.faults.on('POST', { delay: 300 });
  fireEvent.press(sendKey());
  await pass(200);
  // The answer is due 300 after the press. The writing comes at 200, 400 and 600, and the path is
  // checked at 400, 600 and 800, so the chat has begun by then and still the screen waits.
  for (const text of ['Hi a', 'Hi an', 'Hi and']) {
    await write(text);
    await pass(200);
    expect(path()).toBe('/chief/harbour');
  }
  // Only this longer pause in the typing lets the screen move on.
  await pass(1000);
  expect(path()).toMatch(/^\/session/);
});
