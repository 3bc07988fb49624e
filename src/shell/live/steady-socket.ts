// A socket that comes back: after each end another one is opened, later and later as long as none lasts.

const FIRST_DELAY_MS = 1000;
const LONGEST_DELAY_MS = 30_000;
/** A socket that closes sooner was let in by something without the other end behind it. The next try then waits longer. */
const STEADY_AFTER_MS = 5000;
const OPEN = 1;

/** How long to wait for the next try, after this many. */
export const backoffDelay = (tries: number) => Math.min(FIRST_DELAY_MS * 2 ** tries, LONGEST_DELAY_MS);

export interface SocketHandlers {
  opened(): void;
  heard(data: unknown): void;
  /** Another try follows only if this gives true. */
  lost(close: { code: number; reason: string }, failures: number): boolean;
}

/** The first socket opens at once. `make` hears how many have failed since the last one that lasted. */
export function steadySocket(make: (failures: number) => WebSocket, { opened, heard, lost }: SocketHandlers) {
  /** None while the next try is waited for. What one that was given up still does counts no more. */
  let socket: WebSocket | undefined;
  let openedAt = Infinity;
  let nextTry: ReturnType<typeof setTimeout> | undefined;
  let failures = 0;
  /** `hurry` has shortened a wait since the last socket that lasted. Where none can last, it must not do so again. */
  let hurried = false;

  function open() {
    const opening = make(failures);
    socket = opening;
    opening.onopen = () => {
      // Android cannot close a socket that is still connecting. It opens later, and must be closed then.
      if (opening !== socket) return opening.close();
      openedAt = Date.now();
      opened();
    };
    opening.onmessage = ({ data }) => {
      if (opening === socket) heard(data);
    };
    opening.onclose = (event) => {
      if (opening === socket) fail(event);
    };
  }

  function close() {
    clearTimeout(nextTry);
    if (Date.now() - openedAt >= STEADY_AFTER_MS) {
      failures = 0;
      hurried = false;
    }
    openedAt = Infinity;
    const last = socket;
    socket = undefined;
    last?.close();
  }

  function fail(event: { code: number; reason: string }) {
    close();
    failures += 1;
    if (lost(event, failures)) nextTry = setTimeout(open, backoffDelay(failures - 1));
  }

  open();
  return {
    /** There is a socket, though it may not be open yet. */
    isThere: () => socket !== undefined,
    /** What is sent while it is not open is lost. */
    send(text: string) {
      if (socket?.readyState === OPEN) socket.send(text);
    },
    /** It does not do what it should, and counts as lost. */
    giveUp: () => fail({ code: 0, reason: '' }),
    /** Opens another one now. The old one may be dead, and would never say so. */
    startAnew() {
      close();
      failures = 0;
      open();
    },
    /** The other end can be reached, so a long wait becomes a short one. */
    hurry() {
      if (socket || hurried || failures < 2) return;
      hurried = true;
      failures = 1;
      clearTimeout(nextTry);
      nextTry = setTimeout(open, FIRST_DELAY_MS);
    },
    /** Closes it for good. */
    close,
  };
}
