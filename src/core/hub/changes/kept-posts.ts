// What was posted and has no answer yet, in a file: Android may end the app before the hub has told what became of it.
import { readJsonDocument, writeJsonDocument } from '@/lib/json-document';
import { quietly } from '@/lib/quietly';
import { isRecord, listOf } from '@/lib/wire-data';

import { here } from '@/core/hub/shown-place';

export interface KeptPost {
  /** Begins with whose post it is: see `here`. */
  place: string;
  /** The posted words as JSON. */
  words: string;
  /** What the phone knew of the place before the post. */
  before: unknown;
}

const FILE = 'orvane-posts.json';

const isPost = (value: unknown): value is KeptPost =>
  isRecord(value) && typeof value.place === 'string' && typeof value.words === 'string';

let left: readonly KeptPost[] | undefined;
let kept: readonly KeptPost[] = [];

/** The posts that were left when the app last ended, and of which nobody has asked yet what became of them. */
export const leftPosts = () => (left ??= listOf(readJsonDocument(FILE).posts).filter(isPost));

/** What others have left waits for them. What the person on show has left stays in memory only: it is for this run. */
function write(posts: readonly KeptPost[]) {
  kept = posts;
  const ofOthers = leftPosts().filter(({ place }) => !place.startsWith(here()));
  void quietly('keep what is on its way', () => writeJsonDocument(FILE, { posts: [...ofOthers, ...posts] }));
}

export function keepPost(post: KeptPost) {
  left = leftPosts().filter((one) => one !== post);
  write([...kept, post]);
}

export const forgetPost = (post: KeptPost) => kept.includes(post) && write(kept.filter((one) => one !== post));
