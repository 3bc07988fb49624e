// Posts of which nobody knows yet what became of them: on their way, or without an answer. They lie in a file as well, as
// Android may end the app before the hub has told. (A message in a session's queue has marks of its own for that: it may
// wait for hours, and the person can still change it.)
import type { QueryClient } from '@tanstack/react-query';

import { ApiError, isLastWord } from '@/core/hub/client/api-error';
import { here } from '@/core/hub/shown-place';
import { inTime } from '@/lib/in-time';
import { readJsonDocument, writeJsonDocument } from '@/lib/json-document';
import { quietly } from '@/lib/quietly';
import { isRecord, listOf } from '@/lib/wire-data';

import type { Arrival, Recipe } from './arrival';
import { arrivalAgain } from './arrival';
import type { Origin } from './own-mutation';

/** What the file holds of a post. */
interface PostRecord {
  /** Where it goes. Begins with whose post it is: see `here`. */
  address: string;
  /** The posted words as JSON. */
  words: string;
  /** What the phone knew of the address before the post. */
  before: unknown;
  /** When it was sent. */
  at: number;
  recipe?: Recipe;
  origin?: Origin;
}

const FILE = 'orvane-posts.json';

/** A request that has waited for so long may hang, while the hub answers others. */
const CHECK_MS = 5000;
/** A call can still reach the hub for so long after the app that sent it has ended. */
const CALL_OUTLIVES_APP_MS = 10_000;
const LOOK_AGAIN_MS = 1000;
/** A post in doubt is asked for with each read that the hub answers. There may be none for long. */
const ASK_AGAIN_MS = 60_000;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export class Post<Answer = unknown> {
  /** Resolves when it is known what became of the post: with the answer, or with nothing when it never arrived. */
  readonly outcome: Promise<Answer | undefined>;
  /** Its sender has told a failure, and the words are in their box again. Before that, nobody else asks the hub. */
  inDoubt = false;
  /** Somebody waits for the outcome, and does whatever follows it. */
  awaited = true;
  private settle!: (answer?: Answer) => void;
  private readonly stop = new AbortController();
  private asking?: Promise<Answer | undefined>;
  private askedAt = 0;

  constructor(
    readonly record: PostRecord,
    private readonly arrival: Arrival<Answer, any>,
    /** Until then the call may be on its way, and its absence tells nothing. */
    public underWayUntil = 0,
  ) {
    this.outcome = new Promise((resolve) => (this.settle = resolve));
    posts.add(this as Post);
    if (record.recipe) write();
  }

  get isOwn() {
    return this.record.address.startsWith(here());
  }

  /** Asks the hub now. Fails when it gives no answer, or none that tells. */
  ask(): Promise<Answer | undefined> {
    if (!this.asking || Date.now() - this.askedAt > CHECK_MS) {
      this.asking = this.search().then(
        (answer) => this.end(answer),
        (error: unknown) => {
          this.asking = undefined;
          // The person may no longer look there, and so cannot find the post there twice.
          if (isLastWord(error)) return this.end();
          throw error;
        },
      );
    }
    const longest = CHECK_MS + Math.max(0, this.underWayUntil - Date.now());
    return inTime(Promise.race([this.outcome, this.asking]), longest);
  }

  private async search(): Promise<Answer | undefined> {
    this.askedAt = Date.now();
    this.checkOwn();
    const answer = await this.arrival.find(this.record.before, this.stop.signal);
    // What somebody else can see there says nothing about the post.
    this.checkOwn();
    if (answer !== undefined || Date.now() >= this.underWayUntil) return answer;
    // Each look may read a long list. So what has taken minutes is looked for less often.
    await pause(Math.max(LOOK_AGAIN_MS, (Date.now() - this.record.at) / 60));
    return this.search();
  }

  private checkOwn() {
    if (!this.isOwn) throw new ApiError(0, 'elsewhere', 'Another account is shown by now.');
  }

  /** Looks for the post in what the app has read. */
  look() {
    const answer = this.isOwn ? this.arrival.seen?.(this.record.before) : undefined;
    if (answer !== undefined) this.end(answer);
  }

  /** For somebody who looks for these words from now on in a way of their own. */
  handOver() {
    this.awaited = true;
    this.end();
  }

  /** Nobody needs to ask any more. Without an answer it has not arrived. */
  end(answer?: Answer) {
    if (!posts.delete(this as Post)) return answer;
    if (this.record.recipe) write();
    this.stop.abort();
    if (answer !== undefined) {
      this.arrival.arrived?.(answer);
      if (!this.awaited && this.record.origin) foundLater(this.record.origin);
    }
    this.settle(answer);
    return answer;
  }
}

const posts = new Set<Post>();

let foundLater = (_from: Origin) => {};

/** What becomes of words in their box or form when they turn out to have arrived, and their sender has given up. */
export const onFoundLater = (handler: typeof foundLater) => void (foundLater = handler);

const isRecordOfPost = (value: unknown): value is PostRecord =>
  isRecord(value) &&
  typeof value.address === 'string' &&
  typeof value.words === 'string' &&
  typeof value.at === 'number' &&
  Array.isArray(value.recipe);

/** What the last run of the app has left in the file, until it is asked for. */
let left: PostRecord[] | undefined;
const leftRecords = () => (left ??= listOf(readJsonDocument(FILE).posts).filter(isRecordOfPost));

function write() {
  const lasting = [...posts].map(({ record }) => record).filter(({ recipe }) => recipe);
  void quietly('keep what is on its way', () => writeJsonDocument(FILE, { posts: [...leftRecords(), ...lasting] }));
}

/** Takes up what the last run has left in the name of whoever is shown. `loadKinds` loads the modules that name their kinds. */
export function takeUpLeftPosts(client: QueryClient, loadKinds: () => void): Post[] {
  const found: Post[] = [];
  if (leftRecords().length > 0) loadKinds();
  for (const record of leftRecords()) {
    const arrival = record.address.startsWith(here()) && arrivalAgain(client, record.recipe!);
    if (!arrival) continue;
    left = leftRecords().filter((other) => other !== record);
    const post = new Post(record, arrival, record.at + CALL_OUTLIVES_APP_MS);
    leaveInDoubt(post);
    found.push(post);
  }
  return found;
}

const ownInDoubt = () => [...posts].filter(({ inDoubt, isOwn }) => inDoubt && isOwn);

/** The posts in doubt that went to the address. */
export const inDoubtAt = (address: string) => ownInDoubt().filter(({ record }) => record.address === here() + address);

/** The last post in doubt that came from the box or form. */
export const inDoubtFrom = (key: string) => ownInDoubt().findLast(({ record }) => record.origin?.key === key);

/** Looks for posts in all that the app reads, and asks for them when the hub has answered. Call it once for a cache. */
export const lookForPosts = (client: QueryClient) =>
  client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated' || event.action.type !== 'success') return;
    posts.forEach((post) => post.look());
    if (!event.action.manual) askForAll();
  });

/** The hub has answered something, and so can be reached. */
export const askForAll = () => ownInDoubt().forEach((post) => void post.ask().catch(() => {}));

const postsOfErrors = new WeakMap<object, Post>();

/** Its sender gives up, and leaves it to whoever asks the hub next. `error` is what the sender tells. */
export function leaveInDoubt(post: Post, error?: unknown) {
  if (!post.inDoubt) {
    const asking = setInterval(() => void post.ask().catch(() => {}), ASK_AGAIN_MS);
    void post.outcome.then(() => clearInterval(asking));
  }
  post.inDoubt = true;
  post.awaited = false;
  if (error) postsOfErrors.set(error, post);
}

/** The post of which a failure leaves nobody knows what. Without one it has surely not arrived. */
export const postOf = (error: unknown) => postsOfErrors.get(error as object);

/** Calls `then` with the answer when it turns out that the failed post has arrived after all. */
export const whenArrived = <Answer>(error: unknown, then: (answer: Answer) => void) =>
  void postOf(error)?.outcome.then((answer) => answer !== undefined && then(answer as Answer));
