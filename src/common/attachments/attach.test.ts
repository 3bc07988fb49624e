/*
 * Tests how files get into a draft and are uploaded: naming, refusals, progress, failures,
 * retries, removal, and photos left over from a camera that outlived the app. The platform's
 * pickers and postFile are mocked, and each upload lands in posts, where a test reports progress
 * or gives the answer by hand. Time is faked, so after an answer a test must await pass() before
 * it looks at the draft.
 */
import { QueryClient } from '@tanstack/react-query';
import { AppState } from 'react-native';

import { clearDraft, draftFiles, draftOf } from '@/common/drafts/drafts';
import { followShownPlace } from '@/core/hub/shown-place';
import { isPicking, mayUseCamera, ownCopy, pickMedia, takePhoto, writtenPhotos } from '@/platform/pick-files';
import { postFile } from '@/platform/post-file';
import type { FilePost } from '@/platform/post-file-type';
import { toasts } from '@/ui/components/feedback/toasts';

import { attachFrom, attachMissed, detach, retryUpload } from './attach';

// With nothing to read and writes dropped, drafts exist in memory alone.
jest.mock('@/platform/documents', () => ({ readDocument: () => null, writeDocument() {} }));
jest.mock('@/platform/pick-files');
jest.mock('@/platform/post-file');
jest.useFakeTimers();

const KEY = 'chat:1';
/**
 * Each pick returns this same name, which is what forces the code to number the copies.
 */
const PHOTO = { uri: 'file:///1', name: 'image.jpg' };
const files = () => draftOf(KEY).attachments;
/**
 * Even with 0 it lets pending promises settle, which is why it follows most answers and aborts.
 */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

/**
 * The uploads in the order they were started, each with the handlers it was given and a function
 * that ends it.
 */
let posts: (FilePost & { answer: (status: number, body: string) => void })[];

beforeEach(() => {
  clearDraft(KEY);
  posts = [];
  jest.mocked(pickMedia).mockResolvedValue([PHOTO]);
  jest.mocked(ownCopy).mockImplementation(async (uri) => uri);
  // An upload stays open until its test answers it. Aborting rejects the promise, so code that
  // cancels sees a failure, as with a real request.
  jest.mocked(postFile).mockImplementation(
    (_uri, post) =>
      new Promise((resolve, reject) => {
        posts.push({ ...post, answer: (status, body) => resolve({ status, body }) });
        post.signal.addEventListener('abort', () => reject(new Error('Aborted')));
      }),
  );
});

test('picked files get names of their own and go at once, but for those that are refused', async () => {
  await attachFrom(KEY, 'photos');
  jest.mocked(pickMedia).mockResolvedValue([PHOTO, PHOTO]);
  // The third argument may mark picked files as refused. Here the first of two passes and the
  // second gets an error, so three files are in the draft but two uploads were started.
  await attachFrom(KEY, 'photos', (picked) => picked.map((file, at) => (at ? { ...file, error: 'Too many.' } : file)));
  expect(files().map(({ name }) => name)).toEqual(['image.jpg', 'image-2.jpg', 'image-3.jpg']);
  expect(posts).toHaveLength(2);

  // Progress is kept between 0 and 1: 150 of 100 gives 1, and 10 of an unknown total of 0 gives 0
  // and not infinity. The refused file stays at 0.
  posts[0]!.onProgress(150, 100);
  posts[1]!.onProgress(10, 0);
  expect(files().map(({ progress }) => progress)).toEqual([1, 0, 0]);

  detach(KEY, files()[1]!.key);
  // Progress that arrives after the removal must not bring the file back.
  posts[1]!.onProgress(50, 100);
  await pass();
  expect(posts[1]!.signal.aborted).toBe(true);
  expect(files().map(({ name, error }) => error ?? name)).toEqual(['image.jpg', 'Too many.']);
});

// The three ways an answer fails: a success status whose body is not the expected record, an error
// status with an unreadable body, where the status is named, and an error whose own message is
// passed on.
test.each([
  [200, 'OK', 'The file could not be uploaded.'],
  [413, '<html>', 'The server answered 413. Try again.'],
  [422, '{"error":{"code":"large","message":"At most 25 MB."}}', 'At most 25 MB.'],
])('the answer %i %s fails the file, and a retry leaves no error behind', async (status, body, error) => {
  await attachFrom(KEY, 'photos');
  posts[0]!.answer(status, body);
  await pass();
  const failed = files()[0]!;
  expect(failed.error).toBe(error);

  // Both calls get the same failed file, as from a double tap. One further upload may start, so
  // posts ends at 2 and not 3.
  void retryUpload(failed);
  void retryUpload(failed);
  await pass();
  expect(posts).toHaveLength(2);
  posts[1]!.answer(201, '{"id":"a-1","name":"image.jpg","size":3}');
  await pass();
  expect(draftFiles(draftOf(KEY))).toEqual({ ids: ['a-1'], uploading: false, failed: false });
});

// The minute counts from the last progress and not from the start. After 59 s, a report and
// another 59 s the upload is 118 s old and still alive; one more second makes 60 without progress,
// and it fails.
test('an upload may be slow, but fails once it has stood still for a minute', async () => {
  await attachFrom(KEY, 'photos');
  await pass(59_000);
  posts[0]!.onProgress(1, 100);
  await pass(59_000);
  expect(draftFiles(draftOf(KEY)).uploading).toBe(true);
  await pass(1000);
  expect(files()[0]!.error).toBe('The file could not be uploaded.');
});

test('a file may take as long as it needs to be copied, and can be taken out meanwhile', async () => {
  // Replaced by the promise's resolve function below, which lets the test decide when the copying
  // ends.
  let copied = (_uri: string) => {};
  jest.mocked(ownCopy).mockReturnValue(new Promise((resolve) => (copied = resolve)));
  await attachFrom(KEY, 'photos');
  // Five minutes are far beyond the limit for a stalled upload, which must not run while the file
  // is still being copied.
  await pass(300_000);
  expect(draftFiles(draftOf(KEY)).uploading).toBe(true);
  detach(KEY, files()[0]!.key);
  // The copy ends after its file was taken out, so no upload may follow.
  copied('file:///2');
  await pass();
  expect(posts).toEqual([]);
});

test('a refused camera and a failed picker say so', async () => {
  jest.mocked(mayUseCamera).mockResolvedValue(false);
  // A rejection that is not an Error carries no usable message and gets the general sentence. From
  // the Error below, just the part after "Caused by:" is shown.
  jest.mocked(pickMedia).mockRejectedValue('no gallery');
  await attachFrom(KEY, 'camera');
  await attachFrom(KEY, 'photos');
  jest
    .mocked(pickMedia)
    .mockRejectedValue(
      new Error(
        "Call to function 'ExponentImagePicker.launchImageLibraryAsync' has been rejected.\n→ Caused by: No app.",
      ),
    );
  await attachFrom(KEY, 'photos');
  expect(takePhoto).not.toHaveBeenCalled();
  expect(toasts().map(({ text }) => text)).toEqual([
    expect.stringContaining('may not use the camera'),
    'The files could not be opened.',
    'No app.',
  ]);
  expect(files()).toEqual([]);
});

test('a photo that was taken while Android had ended the app is put into its draft, once it is known whose', async () => {
  const watch = jest.spyOn(AppState, 'addEventListener');
  jest.mocked(mayUseCamera).mockResolvedValue(true);
  // A promise that does not settle plays the camera whose result was lost with the app.
  jest.mocked(takePhoto).mockReturnValue(new Promise(() => {}));
  jest.mocked(writtenPhotos).mockReturnValue([PHOTO]);
  void attachFrom(KEY, 'camera');
  await pass();
  // Calls the listener that was registered last, as if the app had gone to the background with the
  // camera open. The pass() before it is needed, because the listener is added only after the
  // permission was answered.
  watch.mock.lastCall![1]('background');
  // Nobody is known to be signed in yet, so the photo must wait. Once 'me' is in the client that
  // followShownPlace watches, the same call puts it into the draft.
  attachMissed();
  expect(files()).toEqual([]);
  const client = new QueryClient();
  followShownPlace(client);
  client.setQueryData(['me'], { person_id: 'mara', workspace: { id: 'tidewater' } });
  attachMissed();
  expect(files()).toEqual([expect.objectContaining({ name: 'image.jpg' })]);
  await pass();
  expect(posts).toHaveLength(1);
});

// The camera permission, the written photo and the known person carry over from the test above, as
// beforeEach does not set them; this test therefore depends on running after it.
test('a box that is drawn anew while the camera is open waits for its photo', async () => {
  const watch = jest.spyOn(AppState, 'addEventListener');
  // True for one call: the first attachMissed finds the camera still in use and leaves the photo
  // alone, and the second takes it.
  jest.mocked(isPicking).mockReturnValueOnce(true);
  void attachFrom(KEY, 'camera');
  await pass();
  watch.mock.lastCall![1]('background');
  attachMissed();
  expect(files()).toEqual([]);
  attachMissed();
  expect(files()).toHaveLength(1);
});
