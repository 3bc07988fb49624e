// A change goes on when its screen or its sheet has closed. Its failure is told here when nothing on the screen shows it.
import { rootOf } from '@/core/hub/client/api-error';

type Tell = (outcome: string, error: unknown) => void;

let tell: Tell = () => {};

/** `outcome` is what has come of the change: "Comment not posted". */
export const onUnheardFailure = (handler: Tell) => void (tell = handler);

const heard = new WeakSet<object>();

/** Whatever shows a failure to the person calls this, and takes it back with false if they cannot see it. */
export const noteHeard = (error: unknown, seen = true) => void heard[seen ? 'add' : 'delete'](Object(rootOf(error)));

/** If a screen shows the failure at all, it does so within this time. */
const MOMENT_MS = 500;

export function tellIfUnheard(outcome: string, error: unknown) {
  setTimeout(() => {
    if (!heard.has(Object(rootOf(error)))) tell(outcome, error);
  }, MOMENT_MS);
}
