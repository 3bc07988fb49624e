// Android opens five connections to a host, so the reads of the query cache stand in one line. What the screen in front waits
// for goes first, whoever asked first.
import type { Query, QueryFunction, QueryFunctionContext, QueryMeta } from '@tanstack/react-query';

import { ApiError } from '@/core/hub/client/api-error';
import { currentVisit } from '@/core/hub/shown-place';
import { inTime } from '@/lib/in-time';

/** One connection stays free for what a person sends. */
const AT_ONCE = 4;
/** What nobody looks at leaves one place free for what somebody opens. */
const UNSEEN_AT_ONCE = 3;
/** A read whose answer takes longer holds up no others: it may have been lost. */
const LONGEST_PLACE_MS = 5000;

let hasScreens = false;

/** The `meta` of all that one screen reads. What runs beside the screens has none, such as the counts in the tab bar. */
export function readBy(isInFront: () => boolean): QueryMeta {
  hasScreens = true;
  return { isInFront };
}

const isInFront = (meta?: QueryMeta) => meta?.isInFront?.() ?? false;
/** Whoever asked for it or waits for it too is in front. */
const isSeen = ({ meta, observers }: Query) =>
  isInFront(meta) || observers.some(({ options }) => isInFront(options.meta));

interface Turn {
  query: Query;
  go: () => void;
}

const waiting: Turn[] = [];
/** Its fetch has begun, but the hub has not been asked yet: the answer will be as new as one that is asked for now. */
export const waitsForTurn = (query: Query) => waiting.some((one) => one.query === query);
let underWay = 0;

/** Before there is a screen, nobody can send anything, and the first reads go together. */
const hasRoom = (query: Query) => !hasScreens || underWay < (isSeen(query) ? AT_ONCE : UNSEEN_AT_ONCE);

function giveBack() {
  underWay -= 1;
  for (;;) {
    const seen = ({ query }: Turn) => isSeen(query);
    // Hundreds may wait, so no more of them are looked at than it takes.
    const next = waiting.find((one) => one.query.meta?.first && seen(one)) ?? waiting.find(seen) ?? waiting[0];
    if (!next || !hasRoom(next.query)) return;
    waiting.splice(waiting.indexOf(next), 1);
    underWay += 1;
    next.go();
  }
}

async function ownTurn(query: Query) {
  const visit = currentVisit();
  await new Promise<void>((go) => waiting.push({ query, go }));
  if (visit === currentVisit()) return;
  giveBack();
  throw new ApiError(0, 'elsewhere', 'The account changed before this was read.');
}

/** The cache calls it for each read. */
export async function readInTurn<Data>(read: QueryFunction<Data>, context: QueryFunctionContext, query: Query) {
  if (hasRoom(query)) underWay += 1;
  else await ownTurn(query);
  const answer = (async () => read(context))();
  void inTime(answer, LONGEST_PLACE_MS).then(giveBack, giveBack);
  return answer;
}
